/*
 * Adds the privacy policy and the licence to the consent screen. The policy opens as an address,
 * the licence in a widget that each opening hides first and the back key closes.
 */
#include "View/StartUp/MandatoryConsentView.h"

#include "View/StartUp/EULAWidget.h"
#include "engine/device/Device.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::MandatoryConsentView, Tessarin::ConsentView,
                               Tessarin::MandatoryConsentViewFields>;

namespace Tessarin {

void MandatoryConsentView::onStart() {
  ConsentView::onStart();
  _eulaWidget->Initialize(*GetLocalizationProvider());
}

void MandatoryConsentView::OnStartOpening() {
  ConsentView::OnStartOpening();
  GetContinueButton().setInteractable(true);
  _eulaWidget->Hide();  // a reboot may have closed this view while the player was reading
  Listen(_privacyPolicyButton->onClicked, &MandatoryConsentView::HandlePrivacyPolicyClicked);
  Listen(_termsAndConditionsButton->onClicked, &MandatoryConsentView::HandleTermsAndConditionsClicked);
}

void MandatoryConsentView::OpenURL(const std::string& url) const {
  if (!IsLoadingWidgetActive()) Device::openAddress(url);
}

void MandatoryConsentView::HandlePrivacyPolicyClicked() {
  // The address is a localized text, so each language can have its own.
  OpenURL(GetLocalizationProvider()->GetText("mandatory_gdpr_privacy_policy_url"));
}

void MandatoryConsentView::HandleTermsAndConditionsClicked() {
  CanRequestBackAction = false;
  _eulaWidget->Show();
}

// Returns false while the licence is hidden, which leaves the key unused here. The inherited
// checks and RequestBack() are not run in either case.
bool MandatoryConsentView::BackRequested(bool) {
  if (!_eulaWidget->IsShown()) return false;
  _eulaWidget->Hide();
  return true;
}

}  // namespace Tessarin
