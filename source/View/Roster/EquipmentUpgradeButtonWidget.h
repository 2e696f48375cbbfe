#pragma once
#include "GameData/Rewards.h"
#include "framework/Names.h"

namespace engine {
class Button;
class Label;
}  // namespace engine
namespace DataModels {
struct Equipment;
}

namespace Tessarin {

class UserDataController;

struct EquipmentUpgradeButtonWidgetFields {
  Ref<Button> _affordableButton, _unaffordableButton, _handlerMaxLevelButton, _maxLevelButton;
  Ref<Label> _handlerMaxLevelButtonText;
};

// The button to upgrade a piece of equipment. It consists of four buttons, of which only the one for the
// present state is active.
class EquipmentUpgradeButtonWidget final : public Component, EquipmentUpgradeButtonWidgetFields {
 public:
  enum class UnlockButtonStates {
    Affordable,
    Unaffordable,
    MaxLevel,
    MaxHandlerLevel,  // The equipment has the hero's level, which it can't exceed.
  };

  Event<> OnButtonPressed;  // Raised in every state.

  void Setup(Ref<const ILocalizationProvider> localizationProvider);
  void UpdateButtonState(int equipmentLevel, int handlerLevel, const DataModels::Equipment& equipment,
                         const UserDataController& userDataController, const CostList& costs);
  void SetButtonState(UnlockButtonStates buttonState, int handlerLevel = 0);

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
};

}  // namespace Tessarin
