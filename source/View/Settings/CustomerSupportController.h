#pragma once
#include "Data/Popups/PopupData.h"
#include "View/WaitingView.h"

namespace Tessarin {

class IToastController;
class PopupController;
class TessarinSessionUISubsystem;
class UserDataController;
enum class RedirectionType;
struct CustomerSupportPopupData;

// Opens the help centre in a popup. Each ticket that the player writes there also contains the player's id,
// data about the account, and the error code that led to it. No toasts are shown meanwhile, and a mission is
// paused.
class CustomerSupportController final : public Service {
 public:
  // For a running mission. The return values of OnCloseRequested are ignored.
  Event<> OnOpenRequested;
  Event<bool()> OnCloseRequested;

  // Call it at the start of the session, and again after the login, when the player's id is known.
  void Initialize(UserDataController& userDataController, TessarinSessionUISubsystem& sessionUI,
                  IToastController& toastController, PopupController& popupController,
                  const std::string& vantorUserId);

  // These functions do nothing while the help centre is open or about to open. Pass "none" as the error code
  // if there was no error.
  void OpenCustomerSupport(const std::string& errorCode);
  // Opens the form for a new ticket.
  void OpenCreateRequest(const std::string& errorCode, const std::vector<std::string>& requestTags,
                         const std::string& defaultMessage);
  void OpenCustomerSupportPopup(const std::string& errorCode, RedirectionType redirection,
                                const std::vector<std::string>& requestTags,
                                const std::string& defaultMessage);
  bool IsOpen() const { return _customerSupportPopupData != nullptr; }

 private:
  std::map<std::int64_t, std::string> DescribePlayer(const std::string& errorCode) const;
  void HandlePopupClosed(const std::shared_ptr<PopupData>& data);
  void Finish();

  Ref<UserDataController> _userDataController;
  Ref<TessarinSessionUISubsystem> _sessionUI;
  Ref<IToastController> _toastController;
  Ref<PopupController> _popupController;
  std::string _vantorUserId;
  // Set while the popup is open or waiting to be opened.
  std::shared_ptr<CustomerSupportPopupData> _customerSupportPopupData;
  // Covers the screen until a popup has opened, even if it isn't this one: the player has to answer it first.
  std::optional<WaitingScreen> _waitingScreen;
};

}  // namespace Tessarin
