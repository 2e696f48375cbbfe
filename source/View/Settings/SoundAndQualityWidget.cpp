/*
 * Links two switches and a quality slider to the stored settings and to the systems that apply
 * them. Setup() first reads the stored values into the controls and then subscribes; from then on
 * a change runs from the control to the store or the quality manager and ends in
 * OnSettingsChanged. Setup() calls Teardown() before it subscribes, so calling it twice doesn't
 * make a handler run twice for one press.
 */
#include "View/Settings/SoundAndQualityWidget.h"

#include "Core/Sound/AudioController.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Settings/SettingsToggleButton.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Slider.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"

template struct reflect::Class<Tessarin::SoundAndQualityWidget, engine::Component,
                               Tessarin::SoundAndQualityWidgetFields>;

namespace Tessarin {

using namespace Constants::PlayerPrefStrings;

// Returns whether the sound is now on.
static bool SwitchSound(SettingsToggleButton& button, std::string_view key) {
  // The switch flips first, and the index it returns, 0 or 1, goes into both stores, so they can't
  // differ from what the player sees.
  const int state = button.ShowNextState();
  KeyValueStoreUtils::SetInt(key, state);
  Device::preferences().setInt(key, state);  // For the next launch, until the player is known.
  return state != 0;
}

void SoundAndQualityWidget::Setup() {
  // An account that has just been created has stored neither of the two.
  _muteSFXButton->Setup(KeyValueStoreUtils::GetInt(SFXEnabled, 1));
  _muteMusicButton->Setup(KeyValueStoreUtils::GetInt(MusicEnabled, 1));
  // Set silently, because on a repeated Setup() the handler is still subscribed here and would
  // report a change that the player didn't make.
  _qualityButton->setValueSilently(static_cast<float>(Device::preferences().getInt(Quality)));
  const bool wasForced = TessarinQualitySettingsManager::Instance().WasQualityForced();
  _qualityDescription->setActive(!wasForced);
  _qualityWarning->setActive(wasForced);

  Teardown();
  _muteSFXButton->GetStateButton()->onClicked.add(this, &SoundAndQualityWidget::HandleSFXToggled);
  _muteMusicButton->GetStateButton()->onClicked.add(this, &SoundAndQualityWidget::HandleMusicToggled);
  _qualityButton->onValueChanged.add(this, &SoundAndQualityWidget::HandleQualityChanged);
}

void SoundAndQualityWidget::Teardown() {
  _muteSFXButton->GetStateButton()->onClicked.remove(this);
  _muteMusicButton->GetStateButton()->onClicked.remove(this);
  _qualityButton->onValueChanged.remove(this);
}

void SoundAndQualityWidget::HandleSFXToggled() {
  const bool isOn = SwitchSound(*_muteSFXButton, SFXEnabled);
  AudioController::SetSFXEnabled(isOn);
  OnSettingsChanged("SFX Enabled", isOn ? "True" : "False");
}

void SoundAndQualityWidget::HandleMusicToggled() {
  const bool isOn = SwitchSound(*_muteMusicButton, MusicEnabled);
  AudioController::SetMusicEnabled(isOn);
  OnSettingsChanged("Music Enabled", isOn ? "True" : "False");
}

void SoundAndQualityWidget::HandleQualityChanged(float value) {
  const int level = toInt(value);
  auto& quality = TessarinQualitySettingsManager::Instance();
  // The manager may settle on another level than the one asked for, so the level is read back into
  // the slider. Asked for 3 but held at 2, the slider returns to 2, silently, so that this handler
  // isn't called again from within itself.
  quality.SetQualityPropertyLevel(level);
  // A weak device has fewer levels than the slider.
  _qualityButton->setValueSilently(static_cast<float>(quality.GetCurrentQualityPropertyLevel()));
  OnSettingsChanged("Quality", std::to_string(level));
}

}  // namespace Tessarin
