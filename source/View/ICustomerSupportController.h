#pragma once

namespace Tessarin {

class IToastController;
class PopupController;
class TessarinSessionUISubsystem;
class UserDataController;

// The help centre, in a popup. The error code tells the helpers what has led the player there.
class ICustomerSupportController {
 public:
  virtual ~ICustomerSupportController() = default;

  // For a mission, which pauses meanwhile.
  Event<> OnOpenRequested;
  Event<bool()> OnCloseRequested;

  // Called after the login.
  virtual void Initialize(UserDataController& userDataController, TessarinSessionUISubsystem& sessionUI,
                          IToastController& toastController, PopupController& popupController,
                          const std::string& vantorUserId) = 0;

  virtual void OpenCustomerSupport(const std::string& errorCode) = 0;
  virtual void OpenCreateRequest(const std::string& errorCode, const std::vector<std::string>& requestTags,
                                 const std::string& defaultMessage) = 0;  // Opens the form for a new ticket.
  virtual bool IsOpen() const = 0;
};

}  // namespace Tessarin
