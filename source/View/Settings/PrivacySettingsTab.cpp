/*
 * Handles the page's licence text, the address of the privacy policy and the tracking toggle.
 * Setup fills the licence widget and subscribes to the buttons, the widget and the toggle, if
 * there is one. The opening of the licence is reported before it shows, and its closing when the
 * widget raises OnHidden, so the owner can hold back its own back action in between.
 */
#include "View/Settings/PrivacySettingsTab.h"

#include "View/StartUp/EULAWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Toggle.h"
#include "engine/device/Device.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::PrivacySettingsTab, Tessarin::SettingsTab,
                               Tessarin::PrivacySettingsTabFields>;

namespace Tessarin {

void PrivacySettingsTab::Setup(Ref<ILocalizationProvider> localizationProvider,
                               Ref<VantorGameDefinitionDataController> gameContentController,
                               const Services& services) {
  SettingsTab::Setup(std::move(localizationProvider), std::move(gameContentController), services);
  _eulaWidget->Initialize(*GetLocalizationProvider());
  Listen(_eulaWidget->OnHidden, [this] { OnEulaClosed(); });
  Listen(_eulaButton->onClicked, &PrivacySettingsTab::OpenEula);
  Listen(_privacyPolicyButton->onClicked, [this] { OpenPrivacyPolicy(); });
  if (_trackingToggle) Listen(_trackingToggle->onValueChanged, &PrivacySettingsTab::HandleTrackingToggled);
}

void PrivacySettingsTab::Teardown() {
  // Comes before the base method, which ends the subscription to OnHidden; after it, the closing
  // would no longer be reported.
  CloseEula();
  SettingsTab::Teardown();
}

// Updates the text, as the language may have changed since the last time.
void PrivacySettingsTab::OpenEula() {
  OnEulaOpened();
  _eulaWidget->UpdateText(*GetLocalizationProvider());
  _eulaWidget->Show();
}

void PrivacySettingsTab::CloseEula() const {
  if (_eulaWidget->object().activeSelf()) _eulaWidget->Hide();
}

bool PrivacySettingsTab::BackRequested() {
  if (!_eulaWidget->IsShown()) return false;
  CloseEula();
  return true;
}

void PrivacySettingsTab::OpenPrivacyPolicy() const {
  // The address is a localized text, so it can differ by language.
  Device::openAddress(GetLocalizationProvider()->GetText("mandatory_gdpr_privacy_policy_url"));
}

void PrivacySettingsTab::SetTrackingEnabled(bool isEnabled) const {
  // Does nothing on a page without the toggle.
  if (_trackingToggle) _trackingToggle->setOn(isEnabled);
}

void PrivacySettingsTab::HandleTrackingToggled(bool isEnabled) {
  OnSettingsChanged("Tracking Enabled", isEnabled ? "True" : "False");
  OnTrackingChanged(isEnabled);
}

}  // namespace Tessarin
