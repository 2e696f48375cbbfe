/*
 * Extends the information popup with error details, a way to customer support and the licence
 * text. PrepareOpening fills the labels and decides which buttons appear, while UpdateData stores
 * the error in _context. The support handler later reads the error code back from its label and
 * then asks for the popup to be closed.
 */
#include "View/Popups/ErrorPopup.h"

#include "View/Settings/CustomerSupportController.h"
#include "View/StartUp/EULAWidget.h"
#include "engine/canvas/Button.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ErrorPopup, Tessarin::InformationPopup,
                               Tessarin::ErrorPopupViewFields>;

namespace Tessarin {
namespace {

constexpr const char* kTimeout = "Timeout";

// Without a question mark, find returns npos and substr keeps the whole text. With one,
// "host/a?k=1" becomes "host/a".
std::string GetAddress(const ErrorPopupData& data) { return data.Url.substr(0, data.Url.find('?')); }

void ShowUnlessEmpty(const Ref<Label>& label, const std::string& text) {
  if (!label) return;
  label->setText(text);
  // Also switches the label on again after an earlier error had no text for it.
  label->object().setActive(!text.empty());
}

}  // namespace

void ErrorPopup::PrepareOpening(const Args& args) {
  InformationPopup::PrepareOpening(args);
  const ErrorPopupData& data = *args.Read<Parameters>();
  _customerServiceOpensTicketDirectly = data.ShouldCustomerSupportButtonOpenTicketDirectly;
  ShowUnlessEmpty(_errorCode, data.ErrorCode);
  ShowUnlessEmpty(_errorText, data.ErrorDescription);
  ShowUnlessEmpty(_serverPath, GetAddress(data));

  _eulaWidget->Hide();  // The last error may have been withdrawn while the player read the licence.

  _customerServiceButton->object().setActive(data.ShouldDisplayCustomerSupportButton);
  if (data.ShouldDisplayCustomerSupportButton)
    Listen(_customerServiceButton->onClicked, &ErrorPopup::HandleCustomerServiceClicked);
  _showEulaButton->object().setActive(data.ShouldDisplayEulaButton);
  if (data.ShouldDisplayEulaButton) {
    Listen(_showEulaButton->onClicked, &ErrorPopup::HandleShowEulaRequested);
    _eulaWidget->Initialize(*GetLocalizationProvider());
  }
}

void ErrorPopup::UpdateData(const Args& args) {
  InformationPopup::UpdateData(args);
  const ErrorPopupData& data = *args.Read<Parameters>();
  // A blank code is recorded as a timeout. Otherwise the code and the address are joined by a
  // space, as in "500 host/a".
  _context = {.Source = isBlank(data.ErrorCode) ? kTimeout : data.ErrorCode + " " + GetAddress(data)};
}

// While the licence is shown, the key is used up by hiding it, so the popup itself stays open. The
// base ignores its flag, hence the plain false.
bool ErrorPopup::BackRequested(bool) {
  if (!_eulaWidget->IsShown()) return InformationPopup::BackRequested(false);
  _eulaWidget->Hide();
  return true;
}

void ErrorPopup::HandleCustomerServiceClicked() {
  CustomerSupportController* support = GetCustomerSupportController().get();
  if (!support) return;
  // If the template has no label for the code, support is opened with an empty one.
  const std::string errorCode = _errorCode ? _errorCode->text() : Text();
  if (_customerServiceOpensTicketDirectly)
    support->OpenCreateRequest(errorCode, {}, "");
  else
    support->OpenCustomerSupport(errorCode);
  RequestClose();  // The help centre is less urgent, and would wait until then.
}

void ErrorPopup::HandleShowEulaRequested() { _eulaWidget->Show(); }

}  // namespace Tessarin
