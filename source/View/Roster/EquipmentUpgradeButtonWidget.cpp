/*
 * Picks which of four overlapping roles the upgrade button plays and reports a press of whichever
 * button is active through one event. UpdateButtonState derives the state from levels and costs,
 * and SetButtonState applies it. Setup has to run first, since it connects the buttons and
 * supplies the provider for the level text.
 */
#include "View/Roster/EquipmentUpgradeButtonWidget.h"

#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/Characters.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::EquipmentUpgradeButtonWidget, engine::Component,
                               Tessarin::EquipmentUpgradeButtonWidgetFields>;

namespace Tessarin {

void EquipmentUpgradeButtonWidget::Setup(Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
  for (const Ref<Button>& button :
       {_affordableButton, _unaffordableButton, _handlerMaxLevelButton, _maxLevelButton}) {
    // Lets Setup run again without a press being reported twice.
    button->onClicked.remove(this);
    button->onClicked.add(this, [this] { OnButtonPressed(); });
  }
}

void EquipmentUpgradeButtonWidget::UpdateButtonState(int equipmentLevel, int handlerLevel,
                                                     const Equipment& equipment,
                                                     const UserDataController& userDataController,
                                                     const CostList& costs) {
  using enum UnlockButtonStates;
  // The order decides when several conditions hold. With a maximum of 10 and both the piece and
  // the hero at 10, the result is MaxLevel, as a higher hero level would not help. The price
  // matters only when neither limit is reached.
  if (equipmentLevel >= equipment.maxLevel)
    SetButtonState(MaxLevel);
  else if (equipmentLevel >= handlerLevel)
    SetButtonState(MaxHandlerLevel, handlerLevel);
  else
    SetButtonState(UserDataUtils::CanAfford(costs, userDataController) ? Affordable : Unaffordable);
}

void EquipmentUpgradeButtonWidget::SetButtonState(UnlockButtonStates buttonState, int handlerLevel) {
  using enum UnlockButtonStates;
  _affordableButton->object().setActive(buttonState == Affordable);
  _unaffordableButton->object().setActive(buttonState == Unaffordable);
  _maxLevelButton->object().setActive(buttonState == MaxLevel);
  _handlerMaxLevelButton->object().setActive(buttonState == MaxHandlerLevel);
  // Names the hero level that permits the next upgrade: a hero at 5 gives "6". Callers that choose
  // this state themselves must pass the level, as the default of 0 would show 1.
  if (buttonState == MaxHandlerLevel)
    _handlerMaxLevelButtonText->setText(_localizationProvider->GetText(
        "characterScreen_HandlerLevelRequired_title", {std::to_string(handlerLevel + 1)}));
}

}  // namespace Tessarin
