#pragma once
#include "framework/Vantor/Core/VantorCore.h"
#include "framework/Vantor/Login/IAuthenticationProvider.h"
#include "framework/Vantor/Login/LoginDataStore.h"
#include "framework/Vantor/Login/Settings.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Aldoran::Vantor::Login {

enum class LoginState { LoggedOut, LoggingIn, LoggedIn, LoggingOut };

// Logs the player in to the backend, as a guest or with an account of one of the providers, and remembers on
// the device who was logged in.
//
//   const LoginResultState result = co_await login->Login("vantor");    a new guest
//   co_await login->Login("vantor", userId);                            an account that has been here before
//   co_await login->Link("googlesignin");                               from now on it can also log in so
//
// Providers are named by their key ("vantor", "googlesignin", "apple", "facebook") or by their class. What goes
// wrong is told by the result. Containers give a complete one.
class VantorLogin final : public Service {
 public:
  using Provider = std::shared_ptr<IAuthenticationProvider>;

  // Of several providers with the same key the last one counts.
  void Initialize(std::shared_ptr<Core::VantorCore> vantorCore, const Settings& settings,
                  std::vector<Provider> providers, std::shared_ptr<Time::VantorTime> vantorTime,
                  std::shared_ptr<IAldoranLogger> logger);
  void SetKeyValueStore(std::shared_ptr<BaseKeyValueStore> keyValueStore);  // Where the settings say Manual.

  LoginState GetState() const { return _state; }
  Text GetUserId();       // Absent while logged out.
  Text GetProviderKey();  // Absent while logged out, too.
  const LoginData& GetLoginData() { return _loginDataStore.Get(); }

  Provider GetAuthenticationProvider(std::string_view providerKey) const;  // Null when there is none.
  template <std::derived_from<IAuthenticationProvider> T>
  std::shared_ptr<T> GetAuthenticationProvider() const {
    return std::static_pointer_cast<T>(GetAuthenticationProvider(typeid(T)));
  }

  // Without an expected user it is whichever account the provider gives.
  Task<LoginResultState> Login(Text providerKey, Text expectedUserId = {}) {
    return LoginWith(GetAuthenticationProvider(providerKey), std::move(expectedUserId));
  }
  template <class TProvider>
  Task<LoginResultState> Login(Text expectedUserId = {}) {
    return LoginWith(GetAuthenticationProvider<TProvider>(), std::move(expectedUserId));
  }
  // Into the account of the last login, when its own provider has failed. The device goes on remembering that provider
  // for the account, so the next start tries it again.
  Task<LoginResultState> LoginInPlaceOfLastProvider(Text providerKey) {
    return LoginWith(GetAuthenticationProvider(providerKey), GetLoginData().LastLoggedInUserId,
                     ProviderRecord::Keep);
  }
  // Logs in again when the backend has forgotten the session. It doesn't notice a login that is under way:
  // whoever may ask twice at once has to wait for the first one.
  Task<LoginResultState> RefreshLoginToken();
  Task<bool> Logout(bool ignoreBackendFailures);  // False: the player is still logged in.

  Task<LinkResultState> Link(Text providerKey);
  template <class TProvider>
  Task<LinkResultState> Link() {
    return LinkWith(GetAuthenticationProvider<TProvider>());
  }
  template <class TProvider>
  Task<UnlinkResultState> Unlink() {
    return UnlinkFrom(GetAuthenticationProvider<TProvider>());
  }

  // Whoever is logged in is logged out first.
  Task<bool> ForgetUser(Text userId);  // False when the device didn't know the account.
  Task<> ForgetAllUsers();             // The history stays.
  void ClearHistory();

  // With a user id or none: that of the account, and before it is known that of the expected one.
  Event<const Text&> OnLoggingIn, OnLoggedIn, OnLoginFailed, OnLoggingOut, OnLoggedOut, OnLogoutFailed;

  // For the providers. Without a backend to send it to, there is no request: that throws StateError.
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
