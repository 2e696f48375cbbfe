/*
 * Draws the value of a StaminaData as a filled bar and follows its change events. Setting new data
 * first detaches the listeners from the old, so the bar listens to one asset at a time.
 */
#include "View/WorldMap/StaminaBar.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"

template struct reflect::Class<Tessarin::StaminaBar, engine::Component, Tessarin::StaminaBarFields>;

namespace Tessarin {

void StaminaBar::onCreated() {
  if (_medkitButton) _medkitButton->onClicked.add(this, [this] { OnMedkitButtonPress(); });
  // The argument is a copy of the Ref, so it survives when SetStaminaData() first clears the
  // member.
  if (_staminaData) SetStaminaData(_staminaData);
}

void StaminaBar::SetStaminaData(Ref<StaminaData> staminaData) {
  UnsetStaminaData();
  _staminaData = std::move(staminaData);
  if (!_staminaData) return;
  ShowValues();
  _staminaData->OnMaxValueChanged.add(this, [this](std::int32_t) { ShowValues(); });
  _staminaData->OnValueChanged.add(this, &StaminaBar::HandleValueChanged);
}

void StaminaBar::UnsetStaminaData() {
  if (!_staminaData) return;
  _staminaData->OnMaxValueChanged.remove(this);
  _staminaData->OnValueChanged.remove(this);
  _staminaData = nullptr;
}

void StaminaBar::ShowValues() {
  const int maximum = _staminaData->GetMaxValue();
  // A maximum of 0 gives an empty bar instead of a division by zero; 30 of 120 gives 0.25.
  _progressBarFill->setFillAmount(
      maximum == 0 ? 0 : static_cast<float>(_staminaData->GetValue()) / static_cast<float>(maximum));
}

void StaminaBar::HandleValueChanged(std::int32_t value) {
  ShowValues();
  // A negative value leaves the button as it is.
  if (_medkitButton && value >= 0) _medkitButton->object().setActive(value == 0);
}

}  // namespace Tessarin
