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

// The button that upgrades a piece of equipment: one of four, which tell whether the player can.
class EquipmentUpgradeButtonWidget final : public Component, EquipmentUpgradeButtonWidgetFields {
 public:
  enum class UnlockButtonStates {
    Affordable,
    Unaffordable,
    MaxLevel,
    MaxHandlerLevel,  // The hero's level is the highest one that his equipment can have.
  };

  Event<> OnButtonPressed;  // In any state.

  void Setup(Ref<const ILocalizationProvider> localizationProvider);
  void UpdateButtonState(int equipmentLevel, int handlerLevel, const DataModels::Equipment& equipment,
                         const UserDataController& userDataController, const CostList& costs);
  void SetButtonState(UnlockButtonStates buttonState, int handlerLevel = 0);

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
};

}  // namespace Tessarin
