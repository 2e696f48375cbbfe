#pragma once
#include "View/Popups/InformationPopup.h"

namespace Tessarin {

class EULAWidget;

struct ErrorPopupViewFields {
  Ref<Label> _errorCode;  // Each of these three labels is optional.
  Ref<Label> _errorText;
  Ref<Label> _serverPath;
  Ref<Button> _customerServiceButton;
  Ref<Button> _showEulaButton;
  Ref<EULAWidget> _eulaWidget;
};

// Shows an ErrorPopupData: the message, the failed request, and buttons for customer support and for the
// licence. The request's address is shown without its query, which may contain the key to the player's
// account.
class ErrorPopup : public InformationPopup, public ICustomerSupportPopup, ErrorPopupViewFields {
 public:
  using Parameters = std::shared_ptr<ErrorPopupData>;

  bool BackRequested(bool isFTUECurrentlyPlaying) override;  // Closes the licence first, if it is shown.

 protected:
  void PrepareOpening(const Args& args) override;
  void UpdateData(const Args& args) override;

  virtual void HandleCustomerServiceClicked();  // Does nothing without customer support.
  virtual void HandleShowEulaRequested();

 private:
  bool _customerServiceOpensTicketDirectly = false;
};

}  // namespace Tessarin
