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

// Opens the help centre, in a popup. Each ticket that the player writes there tells the helpers who he is, what he has
// and which error has led him there. Toasts wait meanwhile, and a mission pauses.
class CustomerSupportController final : public Service {
 public:
  // For a mission. The answers of the second one don't count.
  Event<> OnOpenRequested;
  Event<bool()> OnCloseRequested;

  // Called at the start of the session, and again after the login, which gives the player his id.
  void Initialize(UserDataController& userDataController, TessarinSessionUISubsystem& sessionUI,
                  IToastController& toastController, PopupController& popupController,
                  const std::string& vantorUserId);

  // These do nothing while it is open or about to open. An error code of "none" says that there was no error.
  void OpenCustomerSupport(const std::string& errorCode);
  void OpenCreateRequest(const std::string& errorCode, const std::vector<std::string>& requestTags,
                         const std::string& defaultMessage);  // Opens the form for a new ticket.
  void OpenCustomerSupportPopup(const std::string& errorCode, RedirectionType redirection,
                                const std::vector<std::string>& requestTags,
                                const std::string& defaultMessage);
  bool IsOpen() const { return _customerSupportPopupData != nullptr; }

 private:
  std::map<std::int64_t, std::string> DescribePlayer(const std::string& errorCode) const;
  void HandlePopupOpened(const std::shared_ptr<PopupData>& data);
  void HandlePopupClosed(const std::shared_ptr<PopupData>& data);
  void Finish();

  Ref<UserDataController> _userDataController;
  Ref<TessarinSessionUISubsystem> _sessionUI;
  Ref<IToastController> _toastController;
  Ref<PopupController> _popupController;
  std::string _vantorUserId;
  std::shared_ptr<CustomerSupportPopupData>
      _customerSupportPopupData;                // Set while the popup is open or waits to open.
  std::optional<WaitingScreen> _waitingScreen;  // Covers the screen until the popup has opened.
};

}  // namespace Tessarin
