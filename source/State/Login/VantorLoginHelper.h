#pragma once
#include "Data/Popups/LocalizationArguments.h"
#include "framework/Vantor/Login/VantorLogin.h"

namespace Tessarin {

class PopupController;
class RebootController;

// Everything that a session does with accounts, and the popups for it. Providers are identified by their
// keys; see VantorLogin.
//
// A task that waits for a popup is cancelled by its stop token, which also closes the popup, and by the end
// of the session.
class VantorLoginHelper final : public Service {
 public:
  using VantorLogin = Aldoran::Vantor::Login::VantorLogin;
  using LoginResultState = Aldoran::Vantor::Login::LoginResultState;
  using LinkResultState = Aldoran::Vantor::Login::LinkResultState;
  using UnlinkResultState = Aldoran::Vantor::Login::UnlinkResultState;

  static constexpr const char* kGuestProviderKey = "vantor";
  // The preference with the provider that the player has chosen for the next start. It is removed when a
  // login succeeds.
  static constexpr const char* kSettingsProviderIdKey = "SettingsProviderId";

  VantorLoginHelper(std::shared_ptr<VantorLogin> vantorLogin,
                    std::shared_ptr<PopupController> popupController,
                    std::shared_ptr<RebootController> rebootController);

  VantorLogin& GetVantorLogin() const { return *_vantorLogin; }

  // The login sets these. The last two stay absent when their requests fail.
  const std::string& GetVantorUserId() const { return _vantorUserId; }
  const Text& GetServerVersion() const { return _serverVersion; }
  // The key for Google is "google" here.
  const List<Text>& GetLoggedInProviderKeys() const { return _loggedInProviderKeys; }

  bool IsFirstLogin() const;  // True when the device has no account with which to continue.

  // Logs in with the provider that the player has chosen, or else with that of the last login, or else as a
  // guest. When he cancels or it fails, it tries again as a guest: with the account that he has played last,
  // unless he has logged out of it. The player gets a message about each try that fails.
  Task<LoginResultState> StartLoginAsync(std::stop_token stop = {});
  static bool IsSuccess(LoginResultState result);

  // When the provider's account belongs to another account of the backend, the player may change to that one:
  // from the settings with a reboot, otherwise at once. When it isn't called from the settings, every failure
  // logs him out.
  Task<LinkResultState> LinkProvider(std::string providerKey, bool isLoggingInFromSettings,
                                     std::stop_token stop = {});
  // Asks for confirmation unless it is forced. When the player declines, the result is ErrorUnknown. Throws
  // ArgumentError for a guest, who can't be unlinked.
  Task<UnlinkResultState> UnlinkProvider(std::string providerKey, bool forceUnlink,
                                         std::stop_token stop = {});

  // Both end with a reboot. When the first one fails, the player gets a message and stays logged in.
  Task<> Logout(bool shouldSkipPopup, std::stop_token stop = {});
  // Logs out without asking, whatever the backend answers. When nobody is logged in, after a failed refresh,
  // it only reboots, and the next session tries the same account again.
  Task<> ForceLogout();

 private:
  Task<LoginResultState> LoginAsync(Text providerKey, Text lastUserId, std::stop_token stop);
  Task<LoginResultState> SendLogin(const Text& providerKey, const Text& lastUserId);
  Text FindStoredUser(const Text& providerKey, const Text& lastUserId) const;
  Task<> RetrieveBackendVersion(std::stop_token stop);
  Task<> RetrieveLoggedInProviders(std::stop_token stop);

  Task<LinkResultState> OfferAccountSwitchAsync(std::string providerKey, std::stop_token stop);
  Task<LinkResultState> OfferFoundProgressAsync(std::string providerKey, std::stop_token stop);
  void LogoutFromProvider(const std::string& providerKey);
  Task<bool> TryToLogoutAsync();

  Task<bool> ShowPopupAsync(Text titleKey, Text descriptionKey, Text confirmKey, std::stop_token stop,
                            LocalizationArguments arguments = {});
  Task<bool> ShowLoginErrorAsync(std::stop_token stop);

  std::shared_ptr<VantorLogin> _vantorLogin;
  std::shared_ptr<PopupController> _popupController;
  std::shared_ptr<RebootController> _rebootController;
  std::string _vantorUserId;
  Text _serverVersion;
  List<Text> _loggedInProviderKeys;
};

}  // namespace Tessarin
