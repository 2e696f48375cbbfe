#include "framework/Vantor/Login/VantorLogin.h"

#include "engine/http/HttpRequest.h"
#include "framework/Storage/KeyValueStore/BackupAgentKeyValueStore.h"
#include "framework/Storage/KeyValueStore/PlayerPrefsKeyValueStore.h"
#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/API/Me.h"

namespace Aldoran::Vantor::Login {

using namespace Storage::KeyValueStore;

namespace {

std::shared_ptr<BaseKeyValueStore> CreateKeyValueStore(const PlatformConfiguration& configuration) {
  const std::string id = "VantorLogin";
  switch (configuration.storeType) {
    case KeyValueStoreType::PlatformPreferences:
      return std::make_shared<PlayerPrefsKeyValueStore>(id, configuration.useEncryption);
    case KeyValueStoreType::AndroidBackup:
      return std::make_shared<BackupAgentKeyValueStore>(id, configuration.useEncryption);
    default: return nullptr;
  }
}

void LogOutFrom(IAuthenticationProvider& provider) {
  try {
    provider.LogoutFromProvider();
  } catch (const std::exception&) { logError(std::current_exception(), "a provider's logout failed"); }
}

}  // namespace

void VantorLogin::Initialize(std::shared_ptr<Core::VantorCore> vantorCore, const Settings& settings,
                             std::vector<Provider> providers, std::shared_ptr<Time::VantorTime> vantorTime,
                             std::shared_ptr<IAldoranLogger> logger) {
  _vantorCore = std::move(vantorCore);
  _vantorTime = std::move(vantorTime);
  _logger = std::move(logger);
  _providers = std::move(providers);
  _configuration = settings.GetPlatformConfiguration();
  _loginDataStore = LoginDataStore(_vantorCore);
  _loginDataStore.SetKeyValueStore(CreateKeyValueStore(_configuration));
}

void VantorLogin::SetKeyValueStore(std::shared_ptr<BaseKeyValueStore> keyValueStore) {
  if (_configuration.storeType == KeyValueStoreType::Manual)
    _loginDataStore.SetKeyValueStore(std::move(keyValueStore));
}

Text VantorLogin::GetUserId() {
  return _state == LoginState::LoggedIn ? GetLoginData().LastLoggedInUserId : Text();
}
Text VantorLogin::GetProviderKey() {
  return _state == LoginState::LoggedIn ? GetLoginData().LastLoggedInProviderKey : Text();
}

VantorLogin::Provider VantorLogin::GetAuthenticationProvider(std::string_view providerKey) const {
  Provider found;
  for (const Provider& each : _providers)
    if (each->GetProviderKey() == providerKey) found = each;
  return found;
}
VantorLogin::Provider VantorLogin::GetAuthenticationProvider(const std::type_info& type) const {
  Provider found;
  for (const Provider& each : _providers)
    if (const IAuthenticationProvider& provider = *each; typeid(provider) == type) found = each;
  return found;
}

Task<LoginResultState> VantorLogin::LoginWith(Provider provider, Text expectedUserId, ProviderRecord record) {
  using enum LoginResultState;
  if (!provider || !provider->GetLoginService()) co_return ErrorNoLoginService;
  if (_state == LoginState::LoggedIn) co_return ErrorAlreadyLoggedIn;
  if (_state != LoginState::LoggedOut) co_return ErrorLoginInProgress;
  ClearCookies();
  _state = LoginState::LoggingIn;
  OnLoggingIn.callAll(expectedUserId);

  LoginResultState result = ErrorUnknown;
  try {
    result = co_await TryToLogin(std::move(provider), expectedUserId, record);
  } catch (const std::exception&) { logError(std::current_exception(), "the login failed"); }
  _state = result == Success ? LoginState::LoggedIn : LoginState::LoggedOut;
  if (result == Success)
    OnLoggedIn.callAll(GetUserId());
  else
    OnLoginFailed.callAll(expectedUserId);
  co_return result;
}

Task<LoginResultState> VantorLogin::TryToLogin(Provider provider, Text expectedUserId,
                                               ProviderRecord record) {
  const LoginResult login = co_await provider->GetLoginService()->Login(this, std::move(expectedUserId));
  if (login.state != LoginResultState::Success) co_return login.state;
  if (login.userId.empty()) co_return LoginResultState::ErrorUnknown;
  _vantorCore->RemoveSessionHeader("Cookie");

  const Account* account = GetLoginData().Accounts.find(login.userId);
  Text token = account ? account->Token : login.token;
  if (token.empty()) {
    const auto request = CreateRequest<API::Auth::GuestToken>();
    co_await request->Send();
    const auto* answer = request->GetSuccess();
    if (!answer || answer->guestToken.empty()) co_return LoginResultState::ErrorFetchingTokenFailed;
    token = answer->guestToken;
  }

  LoginData& data = _loginDataStore.Get();
  if (record == ProviderRecord::Replace || login.userId != data.LastLoggedInUserId) {
    data.LastLoggedInProviderKey = provider->GetProviderKey();
    data.LastLoggedInProviderUserId = login.providerUserId;
    data.LastLoggedInToken = login.token;
  }
  UpdateHistory(login.userId, data.LastLoggedInProviderKey);
  data.Accounts[login.userId] = {token};
  data.LastLoggedInUserId = login.userId;
  data.LastLoginActive = true;
  _loginDataStore.Save();
  _currentProvider = std::move(provider);
  co_return LoginResultState::Success;
}

Task<LoginResultState> VantorLogin::RefreshLoginToken() {
  if (!_currentProvider) co_return LoginResultState::ErrorNoLoginService;
  _state = LoginState::LoggedOut;
  const LoginData& data = GetLoginData();
  const bool standsIn = !data.LastLoggedInProviderKey.empty() &&
                        data.LastLoggedInProviderKey != _currentProvider->GetProviderKey();
  co_return co_await LoginWith(_currentProvider, data.LastLoggedInUserId,
                               standsIn ? ProviderRecord::Keep : ProviderRecord::Replace);
}

Task<bool> VantorLogin::Logout(bool ignoreBackendFailures) {
  if (_state != LoginState::LoggedIn) co_return false;
  const Text userId = GetUserId();
  _state = LoginState::LoggingOut;
  OnLoggingOut.callAll(userId);

  bool succeeded = false;
  try {
    const auto request = CreateRequest<API::Me::Logout>();
    co_await request->Send();
    succeeded = request->GetState() == Network::RequestState::Succeeded;
  } catch (const std::exception&) { logError(std::current_exception(), "the logout failed"); }
  if (!succeeded && !ignoreBackendFailures) {
    _state = LoginState::LoggedIn;
    OnLogoutFailed.callAll(userId);
    co_return false;
  }

  if (const Provider provider = std::exchange(_currentProvider, nullptr)) LogOutFrom(*provider);
  ClearCookies();
  _loginDataStore.Get().LastLoginActive = false;
  _loginDataStore.Save();
  _state = LoginState::LoggedOut;
  OnLoggedOut.callAll(userId);
  co_return true;
}

Task<LinkResultState> VantorLogin::Link(Text providerKey) {
  if (!providerKey) co_return LinkResultState::ErrorNoLinkService;
  co_return co_await LinkWith(GetAuthenticationProvider(providerKey));
}

Task<LinkResultState> VantorLogin::LinkWith(Provider provider) {
  if (_state != LoginState::LoggedIn) co_return LinkResultState::ErrorNotConnected;
  const auto service = provider ? provider->GetLinkService() : nullptr;
  if (!service) co_return LinkResultState::ErrorNoLinkService;
  const LinkResult link = co_await service->Link(this);
  if (link.state != LinkResultState::Success) co_return link.state;

  const Text providerKey = provider->GetProviderKey();
  UpdateHistory(GetUserId(), providerKey);
  LoginData& data = _loginDataStore.Get();
  data.LastLoggedInProviderKey = providerKey;
  data.LastLoggedInProviderUserId = link.providerUserId;
  data.LastLoggedInToken = link.token;
  _loginDataStore.Save();
  _currentProvider = std::move(provider);
  co_return LinkResultState::Success;
}

Task<UnlinkResultState> VantorLogin::UnlinkFrom(Provider provider) {
  if (_state != LoginState::LoggedIn) co_return UnlinkResultState::ErrorNotConnected;
  const auto service = provider ? provider->GetLinkService() : nullptr;
  if (!service) co_return UnlinkResultState::ErrorNoLinkService;
  const UnlinkResultState result = co_await service->Unlink(this);
  if (result != UnlinkResultState::Success) co_return result;

  LogOutFrom(*provider);
  if (_currentProvider == provider) _currentProvider = nullptr;
  LoginData& data = _loginDataStore.Get();
  data.LastLoggedInProviderKey = nullptr;
  data.LastLoggedInProviderUserId = nullptr;
  data.LastLoggedInToken = nullptr;
  _loginDataStore.Save();
  co_return UnlinkResultState::Success;
}

Task<bool> VantorLogin::ForgetUser(Text userId) {
  if (!userId) co_return false;
  if (userId == GetUserId()) co_await Logout(true);
  if (userId == GetLoginData().LastLoggedInUserId) ForgetLastLogin();
  const bool wasStored = _loginDataStore.Get().Accounts.erase(userId);
  _loginDataStore.Save();
  co_return wasStored;
}

Task<> VantorLogin::ForgetAllUsers() {
  co_await Logout(true);
  ForgetLastLogin();
  _loginDataStore.Get().Accounts.clear();
  _loginDataStore.Save();
}

void VantorLogin::ClearHistory() {
  _loginDataStore.Get().SortedHistory.clear();
  _loginDataStore.Save();
}

void VantorLogin::UpdateHistory(const Text& userId, const Text& providerKey) {
  if (_configuration.keepHistory)
    _loginDataStore.AddToHistory(userId, providerKey, _vantorTime->GetEstimatedTimestamp());
}

void VantorLogin::ForgetLastLogin() {
  LoginData& data = _loginDataStore.Get();
  data.LastLoggedInUserId = nullptr;
  data.LastLoggedInProviderKey = nullptr;
  data.LastLoggedInProviderUserId = nullptr;
  data.LastLoggedInToken = nullptr;
  data.LastLoginActive = false;
}

// The backend's session is a cookie. Removes it, so that no request sends an old one before the next login.
void VantorLogin::ClearCookies() {
  _vantorCore->SetSessionHeader("Cookie", "EMPTY");
  if (const auto& config = _vantorCore->GetConfig()) HttpRequest::forgetCookies(config->GetEndPoint());
}

}  // namespace Aldoran::Vantor::Login
