#pragma once
#include "Data/Configurations/StaminaData.h"

namespace engine {
class Button;
class Picture;
}  // namespace engine

namespace Tessarin {

struct StaminaBarFields {
  Ref<Button> _medkitButton;  // Shown when no stamina is left. May be null.
  Ref<Picture> _progressBarFill;
  Ref<StaminaData> _staminaData;
};

// A bar for the stamina that an asset contains.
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
