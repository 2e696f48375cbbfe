/*
 * Declares a settings page that reports changes of tracking and the opening and closing of the
 * licence text to its owner, which can also set the toggle and close the text from outside.
 */
#pragma once
#include "View/Settings/SettingsTab.h"

namespace engine {
class Button;
class Toggle;
}  // namespace engine

namespace Tessarin {

class EULAWidget;

struct PrivacySettingsTabFields {
  Ref<Button> _privacyPolicyButton, _eulaButton;
  Ref<Toggle> _trackingToggle;  // May be null.
  Ref<EULAWidget> _eulaWidget;
};

// The page for the privacy policy, the licence agreement and tracking.
class PrivacySettingsTab final : public SettingsTab, PrivacySettingsTabFields {
 public:
  // Raised after OnSettingsChanged, which passes the same change as text.
  Event<bool> OnTrackingChanged;
  Event<> OnEulaOpened, OnEulaClosed;

  void Setup(Ref<ILocalizationProvider> localizationProvider,
             Ref<VantorGameDefinitionDataController> gameContentController,
             const Services& services) override;
  void Teardown() override;
  bool BackRequested() override;

  void SetTrackingEnabled(bool isEnabled) const;
  void CloseEula() const;

 private:
  void OpenEula();
  void OpenPrivacyPolicy() const;
  void HandleTrackingToggled(bool isEnabled);
};

}  // namespace Tessarin
