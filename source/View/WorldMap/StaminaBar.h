#pragma once
#include "Data/Configurations/StaminaData.h"

namespace engine {
class Button;
class Picture;
}  // namespace engine

namespace Tessarin {

struct StaminaBarFields {
  Ref<Button> _medkitButton;  // Shows while there is nothing left; may be null.
  Ref<Picture> _progressBarFill;
  Ref<StaminaData> _staminaData;
};

// A plain bar of the stamina that an asset holds.
class StaminaBar : public Component, StaminaBarFields {
 public:
  Event<> OnMedkitButtonPress;

  virtual void SetStaminaData(Ref<StaminaData> staminaData);
  virtual void UnsetStaminaData();

 protected:
  void onCreated() override;
  void onDestroyed() override { UnsetStaminaData(); }

 private:
  void ShowValues();
  void HandleValueChanged(std::int32_t value);
};

}  // namespace Tessarin
