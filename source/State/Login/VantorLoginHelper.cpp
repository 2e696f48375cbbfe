#include "State/Login/VantorLoginHelper.h"

#include "Core/RebootController.h"
#include "State/Login/AttributionEvents.h"
#include "State/Question.h"
#include "View/Popups/PopupController.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/text/Unicode.h"
#include "framework/Vantor/API/Me.h"
#include "framework/Vantor/API/Version.h"
#include "framework/Vantor/Login/Apple/AppleSigninAuthenticationProvider.h"
#include "framework/Vantor/Login/Facebook/FacebookAuthenticationProvider.h"
#include "framework/Vantor/Login/Google/GoogleAuthenticationProvider.h"

namespace Tessarin {

namespace API = Aldoran::Vantor::API;
using namespace Aldoran::Vantor::Login;

namespace {

constexpr const char* kGoogleProviderKey = "googlesignin";
constexpr const char* kVantorGoogleProviderId = "google";  // what the backend calls it

std::string GetChosenProvider() {
  return Device::preferences().getText(VantorLoginHelper::kSettingsProviderIdKey);
}
void SetChosenProvider(std::string_view providerKey) {
  Device::preferences().setText(VantorLoginHelper::kSettingsProviderIdKey, providerKey);
}

std::string GetCompany(std::string_view providerKey) {
  return providerKey == kGoogleProviderKey ? "Google"
         : providerKey == appleProviderKey ? "Apple"
                                           : "Facebook";
}

bool IsGuest(const LoginData::HistoryEntry& entry) {
  return entry.Value.ProviderKey == VantorLoginHelper::kGuestProviderKey;
}

}  // namespace

VantorLoginHelper::VantorLoginHelper(std::shared_ptr<VantorLogin> vantorLogin,
                                     std::shared_ptr<PopupController> popupController,
                                     std::shared_ptr<RebootController> rebootController)
    : _vantorLogin(std::move(vantorLogin)),
      _popupController(std::move(popupController)),
      _rebootController(std::move(rebootController)) {}

// ---- Login

bool VantorLoginHelper::IsSuccess(LoginResultState result) {
  return result == LoginResultState::Success || result == LoginResultState::ErrorAlreadyLoggedIn;
}

bool VantorLoginHelper::IsFirstLogin() const {
  const LoginData& data = _vantorLogin->GetLoginData();
  if (!data.Accounts.empty() && data.LastLoginActive) return false;
  if (_vantorLogin->GetState() == LoginState::LoggedIn) return false;
  const std::string chosen = GetChosenProvider();
  return chosen.empty() || (chosen == kGuestProviderKey && std::ranges::none_of(data.SortedHistory, IsGuest));
}

Task<LoginResultState> VantorLoginHelper::StartLoginAsync(std::stop_token stop) {
  const LoginData& data = _vantorLogin->GetLoginData();
  Text providerKey = kGuestProviderKey;
  const bool wasUnlinked = data.LastLoggedInProviderKey.empty();
  if (data.LastLoginActive && !wasUnlinked) providerKey = data.LastLoggedInProviderKey;
  const std::string chosen = GetChosenProvider();
  if (!isBlank(chosen)) providerKey = chosen;
  // A provider may fail only because of the network: no new guest may take the account's place then. And an
  // unlinked account outlasts a logout like a guest's: this device may have the only way into it.
  const bool keepsAccount = data.LastLoginActive || wasUnlinked || providerKey != kGuestProviderKey;
  const Text lastUserId = keepsAccount ? data.LastLoggedInUserId : Text();

  LoginResultState result = co_await LoginAsync(providerKey, lastUserId, stop);
  if (!IsSuccess(result) && !stop.stop_requested())
    result = co_await LoginAsync(kGuestProviderKey, lastUserId, stop);
  // Until now the choice has stayed: for the next try, and for the next start if the player gives up.
  if (IsSuccess(result) && !isBlank(chosen)) SetChosenProvider("");
  co_return result;
}

Task<LoginResultState> VantorLoginHelper::LoginAsync(Text providerKey, Text lastUserId,
                                                     std::stop_token stop) {
  LoginResultState result = co_await SendLogin(providerKey, lastUserId);
  if (result == LoginResultState::ErrorUserDisabled && !stop.stop_requested()) {
    // Only this one: a guest who is forgotten with him can never be played again.
    co_await _vantorLogin->ForgetUser(FindStoredUser(providerKey, lastUserId));
    result = co_await SendLogin(providerKey, lastUserId);
  }
  if (stop.stop_requested()) co_return result;
  if (!IsSuccess(result)) {
    co_await ShowLoginErrorAsync(stop);
    co_return result;
  }

  _vantorUserId = _vantorLogin->GetUserId();
  // A guest's registration is told by the login state.
  if (providerKey != kGuestProviderKey) AttributionEvents::SendRegistrationOnce(_vantorUserId, providerKey);
  co_await RetrieveBackendVersion(stop);
  co_await RetrieveLoggedInProviders(stop);
  co_return result;
}

// With a provider, the account depends on the sign-in of the player. As a guest, he gets a new account when
// none is stored.
Task<LoginResultState> VantorLoginHelper::SendLogin(const Text& providerKey, const Text& lastUserId) {
  if (providerKey != kGuestProviderKey) return _vantorLogin->Login(providerKey);
  const Text userId = FindStoredUser(providerKey, lastUserId);
  const LoginData& data = _vantorLogin->GetLoginData();
  const bool hasProvider = userId && userId == data.LastLoggedInUserId &&
                           !data.LastLoggedInProviderKey.empty() &&
                           data.LastLoggedInProviderKey != kGuestProviderKey;
  return hasProvider ? _vantorLogin->LoginInPlaceOfLastProvider(providerKey)
                     : _vantorLogin->Login(providerKey, userId);
}

// Returns the user for whom a login is, as far as the device knows. For a guest, it is the last user, or else
// the last guest, among those whose credentials are stored.
Text VantorLoginHelper::FindStoredUser(const Text& providerKey, const Text& lastUserId) const {
  const LoginData& data = _vantorLogin->GetLoginData();
  if (providerKey != kGuestProviderKey)
    return providerKey == data.LastLoggedInProviderKey ? data.LastLoggedInUserId : Text();
  if (lastUserId && data.Accounts.find(lastUserId)) return lastUserId;
  for (const LoginData::HistoryEntry& entry : data.SortedHistory)
    if (IsGuest(entry) && data.Accounts.find(entry.Value.UserId)) return entry.Value.UserId;
  return {};
}

Task<> VantorLoginHelper::RetrieveBackendVersion(std::stop_token stop) {
  const auto request = _vantorLogin->CreateRequest<API::Version::GetVersion>();
  co_await request->Send();
  if (const auto* version = request->GetSuccess(); version && !stop.stop_requested())
    _serverVersion = version->vantorVersion;
}

Task<> VantorLoginHelper::RetrieveLoggedInProviders(std::stop_token stop) {
  const auto request = _vantorLogin->CreateRequest<API::Me::Me>();
  co_await request->Send();
  const auto* me = request->GetSuccess();
  if (!me || stop.stop_requested()) co_return;
  _loggedInProviderKeys = noItems;
  for (const API::Models::Provider& provider : me->providers)
    _loggedInProviderKeys.push_back(provider.providerName);
}

// ---- Providers

Task<LinkResultState> VantorLoginHelper::LinkProvider(std::string providerKey, bool isLoggingInFromSettings,
                                                      std::stop_token stop) {
  const LinkResultState result = co_await _vantorLogin->Link(providerKey);
  if (result == LinkResultState::Success) {
    // No guest is to be forgotten: the history no longer has this account as one, so it would be somebody else.
    _loggedInProviderKeys.push_back(providerKey == kGoogleProviderKey ? kVantorGoogleProviderId
                                                                      : providerKey);
    co_return result;
  }

  if (!isLoggingInFromSettings) co_await _vantorLogin->Logout(/*ignoreBackendFailures=*/false);
  if (result == LinkResultState::ErrorTokenAlreadyUsed)
    co_return co_await (isLoggingInFromSettings ? OfferAccountSwitchAsync(providerKey, stop)
                                                : OfferFoundProgressAsync(providerKey, stop));
  LogoutFromProvider(providerKey);
  co_await ShowLoginErrorAsync(stop);
  co_return result;
}

Task<LinkResultState> VantorLoginHelper::OfferAccountSwitchAsync(std::string providerKey,
                                                                 std::stop_token stop) {
  // A guest's game comes back with the next logout.
  const Text& present = _vantorLogin->GetLoginData().LastLoggedInProviderKey;
  const bool isGuest = present.empty() || present == kGuestProviderKey;
  if (!co_await ShowPopupAsync(
          "mandatory_gdpr_LogIn_accountSync_title",
          isGuest ? "mandatory_gdpr_LogIn_accountSync_guest_desc" : "mandatory_gdpr_LogIn_accountSync_desc",
          "btn_ChangeAccount", stop, {GetCompany(present)})) {
    LogoutFromProvider(providerKey);
    co_return LinkResultState::Cancelled;
  }
  if (co_await TryToLogoutAsync()) {
    SetChosenProvider(providerKey);  // only now: who has to stay must not be switched by some later start
    co_await _rebootController->ForceRebootAsync();
  } else {
    LogoutFromProvider(providerKey);
    co_await ShowLoginErrorAsync(stop);
  }
  co_return LinkResultState::ErrorTokenAlreadyUsed;
}

Task<LinkResultState> VantorLoginHelper::OfferFoundProgressAsync(std::string providerKey,
                                                                 std::stop_token stop) {
  if (!co_await ShowPopupAsync("LogIn_ProgressFound_title", "LogIn_ProgressFound_desc", "btn_Continue",
                               stop)) {
    LogoutFromProvider(providerKey);
    co_return LinkResultState::Cancelled;
  }
  const LoginResultState result = co_await LoginAsync(providerKey, {}, stop);
  co_return result == LoginResultState::Success ? LinkResultState::Success : LinkResultState::ErrorUnknown;
}

// Logs out, so that the player can choose another account of the provider the next time.
void VantorLoginHelper::LogoutFromProvider(const std::string& providerKey) {
  if (const auto provider = _vantorLogin->GetAuthenticationProvider(providerKey))
    provider->LogoutFromProvider();
}

Task<UnlinkResultState> VantorLoginHelper::UnlinkProvider(std::string providerKey, bool forceUnlink,
                                                          std::stop_token stop) {
  if (!forceUnlink &&
      !co_await ShowPopupAsync("Unlink_provider_title", "Unlink_provider_desc", "btn_Unlink", stop))
    co_return UnlinkResultState::ErrorUnknown;
  if (providerKey == "facebook") co_return co_await _vantorLogin->Unlink<FacebookAuthenticationProvider>();
  if (providerKey == kGoogleProviderKey)
    co_return co_await _vantorLogin->Unlink<GoogleAuthenticationProvider>();
  if (providerKey == appleProviderKey)
    co_return co_await _vantorLogin->Unlink<AppleSigninAuthenticationProvider>();
  throw ArgumentError("the provider '" + providerKey + "' can't be unlinked");
}

// ---- Logout

Task<> VantorLoginHelper::Logout(bool shouldSkipPopup, std::stop_token stop) {
  // The next start goes on with a guest of this device, if there is one.
  const char* whatFollows =
      FindStoredUser(kGuestProviderKey, {}) ? "logout_popup_guest_desc" : "logout_popup_desc";
  if (!shouldSkipPopup && !co_await ShowPopupAsync("logout_popup_title", whatFollows, "btn_Logout", stop))
    co_return;
  if (co_await TryToLogoutAsync()) {
    SetChosenProvider(kGuestProviderKey);  // Otherwise the next start could lead back into this account.
    co_await _rebootController->ForceRebootAsync();
  } else {
    co_await AskAsync(_popupController.get(),
                      {.titleKey = "server_generic_error_title",
                       .descriptionKey = "server_generic_error_desc",
                       .confirmKey = "btn_Close"},
                      std::move(stop));
  }
}

Task<> VantorLoginHelper::ForceLogout() {
  co_await _vantorLogin->Logout(/*ignoreBackendFailures=*/true);
  co_await _rebootController->ForceRebootAsync();
}

// Also returns true when nobody was logged in.
Task<bool> VantorLoginHelper::TryToLogoutAsync() {
  co_await _vantorLogin->Logout(/*ignoreBackendFailures=*/false);
  co_return _vantorLogin->GetState() == LoginState::LoggedOut;
}

// ---- Popups

Task<bool> VantorLoginHelper::ShowPopupAsync(Text titleKey, Text descriptionKey, Text confirmKey,
                                             std::stop_token stop, LocalizationArguments arguments) {
  return AskAsync(_popupController.get(),
                  {.titleKey = std::move(titleKey),
                   .descriptionKey = std::move(descriptionKey),
                   .confirmKey = std::move(confirmKey),
                   .cancelKey = "btn_Cancel",
                   .descriptionArguments = std::move(arguments)},
                  std::move(stop));
}

Task<bool> VantorLoginHelper::ShowLoginErrorAsync(std::stop_token stop) {
  return AskAsync(_popupController.get(),
                  {.titleKey = "login_error_popup_title",
                   .descriptionKey = "login_error_popup_desc",
                   .confirmKey = "btn_Close"},
                  std::move(stop));
}

}  // namespace Tessarin
