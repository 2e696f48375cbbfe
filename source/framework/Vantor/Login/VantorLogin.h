#pragma once
#include "framework/Vantor/Core/VantorCore.h"
#include "framework/Vantor/Login/IAuthenticationProvider.h"
#include "framework/Vantor/Login/LoginDataStore.h"
#include "framework/Vantor/Login/Settings.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Aldoran::Vantor::Login {

enum class LoginState { LoggedOut, LoggingIn, LoggedIn, LoggingOut };

// Logs the player in to the backend, as a guest or with an account of a provider, and remembers on the device
// who was logged in.
//
//   const LoginResultState result = co_await login->Login("vantor");    a new guest
//   co_await login->Login("vantor", userId);                            an account that has been here before
//   co_await login->Link("googlesignin");                               from now on it can also log in so
//
// Providers are identified by their key ("vantor", "googlesignin", "apple", "facebook") or by their class. A
// failure is reported in the result. Containers provide one that is ready to use.
class VantorLogin final : public Service {
 public:
  using Provider = std::shared_ptr<IAuthenticationProvider>;

  // When several providers have the same key, the last one counts.
  void Initialize(std::shared_ptr<Core::VantorCore> vantorCore, const Settings& settings,
                  std::vector<Provider> providers, std::shared_ptr<Time::VantorTime> vantorTime,
                  std::shared_ptr<IAldoranLogger> logger);
  // Needed only when the settings say Manual.
  void SetKeyValueStore(std::shared_ptr<BaseKeyValueStore> keyValueStore);

  LoginState GetState() const { return _state; }
  Text GetUserId();       // Absent while logged out.
  Text GetProviderKey();  // Absent while logged out, too.
  const LoginData& GetLoginData() { return _loginDataStore.Get(); }

  Provider GetAuthenticationProvider(std::string_view providerKey) const;  // Returns null when there is none.
  template <std::derived_from<IAuthenticationProvider> T>
  std::shared_ptr<T> GetAuthenticationProvider() const {
    return std::static_pointer_cast<T>(GetAuthenticationProvider(typeid(T)));
  }

  // Without an expected user, any account of the provider is accepted.
  Task<LoginResultState> Login(Text providerKey, Text expectedUserId = {}) {
    return LoginWith(GetAuthenticationProvider(providerKey), std::move(expectedUserId));
  }
  template <class TProvider>
  Task<LoginResultState> Login(Text expectedUserId = {}) {
    return LoginWith(GetAuthenticationProvider<TProvider>(), std::move(expectedUserId));
  }
  // Logs in to the last account when its own provider has failed. The device still remembers that provider
  // for the account, so the next start tries it again.
  Task<LoginResultState> LoginInPlaceOfLastProvider(Text providerKey) {
    return LoginWith(GetAuthenticationProvider(providerKey), GetLoginData().LastLoggedInUserId,
                     ProviderRecord::Keep);
  }
  // Logs in again when the backend has forgotten the session. It doesn't check for a login that is in
  // progress, so a caller that may call it twice has to wait for the first call.
  Task<LoginResultState> RefreshLoginToken();
  Task<bool> Logout(bool ignoreBackendFailures);  // Returns false when the player is still logged in.

  Task<LinkResultState> Link(Text providerKey);
  template <class TProvider>
  Task<LinkResultState> Link() {
    return LinkWith(GetAuthenticationProvider<TProvider>());
  }
  template <class TProvider>
  Task<UnlinkResultState> Unlink() {
    return UnlinkFrom(GetAuthenticationProvider<TProvider>());
  }

  // These log the player out first if necessary.
  Task<bool> ForgetUser(Text userId);  // Returns false when the device doesn't know the account.
  Task<> ForgetAllUsers();             // The history stays.
  void ClearHistory();

  // Passes the id of the account, or the expected one while the account isn't known. It may be absent.
  Event<const Text&> OnLoggingIn, OnLoggedIn, OnLoginFailed, OnLoggingOut, OnLoggedOut, OnLogoutFailed;

  // For the providers. Throws StateError when there is no backend.
  template <class TEndpoint>
  std::shared_ptr<Network::RequestOf<TEndpoint>> CreateRequest() const {
    auto request = _vantorCore->CreateRequest<TEndpoint>();
    if (!request) throw StateError("there is no backend");
    return request;
  }
  IAldoranLogger& GetLogger() const { return *_logger; }

 private:
  enum class ProviderRecord : std::uint8_t { Replace, Keep };

  Provider GetAuthenticationProvider(const std::type_info& type) const;

  Task<LoginResultState> LoginWith(Provider provider, Text expectedUserId,
                                   ProviderRecord record = ProviderRecord::Replace);
  Task<LoginResultState> TryToLogin(Provider provider, Text expectedUserId, ProviderRecord record);
  Task<LinkResultState> LinkWith(Provider provider);
  Task<UnlinkResultState> UnlinkFrom(Provider provider);
  void UpdateHistory(const Text& userId, const Text& providerKey);
  void ForgetLastLogin();
  void ClearCookies();

  std::shared_ptr<Core::VantorCore> _vantorCore;
  std::shared_ptr<Time::VantorTime> _vantorTime;
  std::shared_ptr<IAldoranLogger> _logger;
  std::vector<Provider> _providers;
  PlatformConfiguration _configuration;
  LoginDataStore _loginDataStore;

  LoginState _state = LoginState::LoggedOut;
  Provider _currentProvider;  // Null while logged out.
};

}  // namespace Aldoran::Vantor::Login
