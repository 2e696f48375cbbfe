#pragma once
#include "framework/Vantor/Login/VantorLogin.h"

namespace Tessarin {

class PopupController;
class RebootController;

// All that a session does with accounts, and the popups that go with it. Providers are named by their keys, see
// VantorLogin.
//
// A task that waits for a popup is cancelled by its stop token, which takes the popup away, and by the end of the
// session.
class VantorLoginHelper final : public Service {
 public:
  using VantorLogin = Aldoran::Vantor::Login::VantorLogin;
  using LoginResultState = Aldoran::Vantor::Login::LoginResultState;
  using LinkResultState = Aldoran::Vantor::Login::LinkResultState;
  using UnlinkResultState = Aldoran::Vantor::Login::UnlinkResultState;

  static constexpr const char* kGuestProviderKey = "vantor";
  // The preference with the provider that the player has chosen for the next start, until a login succeeds.
  static constexpr const char* kSettingsProviderIdKey = "SettingsProviderId";

  VantorLoginHelper(std::shared_ptr<VantorLogin> vantorLogin,
                    std::shared_ptr<PopupController> popupController,
                    std::shared_ptr<RebootController> rebootController);

  VantorLogin& GetVantorLogin() const { return *_vantorLogin; }

  // These are set by the login. The last two stay absent when their requests fail.
  const std::string& GetVantorUserId() const { return _vantorUserId; }
  const Text& GetServerVersion() const { return _serverVersion; }
  // Google's key here is "google".
  const List<Text>& GetLoggedInProviderKeys() const { return _loggedInProviderKeys; }

  bool IsFirstLogin() const;  // True when the device has no account to continue with.

  // Logs in with the provider that the player has chosen, else that of the last login, else as a guest. When he cancels
  // or that fails, once more as a guest: into the account that he last played, unless he has left it. He is told only
  // that a provider has failed.
  Task<LoginResultState> StartLoginAsync(std::stop_token stop = {});
  static bool IsSuccess(LoginResultState result);

  // When the provider's account belongs to another one of the backend, the player may change to that: from the
  // settings by a reboot, otherwise at once. Not from the settings, every failure logs him out.
  Task<LinkResultState> LinkProvider(std::string providerKey, bool isLoggingInFromSettings,
                                     std::stop_token stop = {});
  // Asks first, unless it is forced; declined, it is ErrorUnknown. A guest can't be unlinked: ArgumentError.
  Task<UnlinkResultState> UnlinkProvider(std::string providerKey, bool forceUnlink,
                                         std::stop_token stop = {});

  // Both end in a reboot. When the first one fails, the player is told so, and stays.
  Task<> Logout(bool shouldSkipPopup, std::stop_token stop = {});
  // Logs out without asking, and whatever the backend answers. After a failed refresh nobody is logged in: then it only
  // reboots, and the next session tries the same account again.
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

  Task<bool> ShowPopupAsync(Text titleKey, Text descriptionKey, Text confirmKey, std::stop_token stop);
  Task<bool> ShowLoginErrorAsync(std::stop_token stop);

  std::shared_ptr<VantorLogin> _vantorLogin;
  std::shared_ptr<PopupController> _popupController;
  std::shared_ptr<RebootController> _rebootController;
  std::string _vantorUserId;
  Text _serverVersion;
  List<Text> _loggedInProviderKeys;
};

}  // namespace Tessarin
