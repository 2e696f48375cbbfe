/*
 * Displays one calendar day: its number, its gift and the look for its state. Initialize() stores
 * the gift and the services, and SetState() switches the objects; the tooltip depends on the
 * controller that Initialize() keeps. The current state is also tested against masks that decide
 * on title, glow and tooltip. A click reaches HandleClicked(), which updates the tooltip and
 * passes the day's index and state on to listeners, without claiming anything itself.
 */
#include "View/Challenges/WelcomeBackDayWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Rewards/RewardController.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "engine/canvas/Button.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::WelcomeBackDayWidget, engine::Component,
                               Tessarin::WelcomeBackDayWidgetFields>;

namespace Tessarin {

void WelcomeBackDayWidget::onEnabled() {
  _claimDayButton->onClicked.add(this, &WelcomeBackDayWidget::HandleClicked);
}

void WelcomeBackDayWidget::onDisabled() {
  if (_claimDayButton) _claimDayButton->onClicked.remove(this);
}

void WelcomeBackDayWidget::onDestroyed() {
  if (_itemAmountWidget) _itemAmountWidget->Teardown();
}

bool WelcomeBackDayWidget::IsHighlightWidget() const { return _highlightObject->activeSelf(); }

void WelcomeBackDayWidget::Initialize(const std::optional<Reward>& reward, int indexDay, bool isHighlightDay,
                                      const RewardWidgetServices& services) {
  _reward = reward;
  _indexDay = indexDay;
  _tooltipController = services.tooltipController;
  // Indices start at 0 but the text counts from 1, so index 0 is shown with the number 1.
  _title->setText(services.localizationProvider->GetText("WelcomeBack_Day_desc", {indexDay + 1}));
  _highlightObject->setActive(isHighlightDay);
  _itemAmountWidget->object().setActive(reward.has_value());
  if (!reward) return;
  _itemAmountWidget->Initialize(services.localizationProvider);
  _itemAmountWidget->ShowItem(reward->id, reward->type, services.rewardController->IsRewardAGacha(*reward),
                              *services.spritesContainer);
  _itemAmountWidget->SetDisplayedValue(reward->amount);
}

void WelcomeBackDayWidget::SetState(WelcomeBackDayState state) {
  using enum WelcomeBackDayState;
  // Stored first because Matches() reads it. One shared bit is enough for a match: Missed is 5 (4
  // + 1), so a mask of 4 fits both Collected and Missed, a mask of 2 fits only CanBeCollected, and
  // None fits no mask.
  _welcomeBackDayState = state;
  _title->setEnabled(Matches(_titleActivateStates));
  if (_fxGlowItem) _fxGlowItem->setEnabled(Matches(_fxGlowActivateStates));
  _upComingDayObject->setActive(state == UpComingDay);
  _canBeCollectedObject->setActive(state == CanBeCollected);
  _collectedObject->setActive(state == Collected);
  _missedObject->setActive(state == Missed);
}

void WelcomeBackDayWidget::SetTooltipVisible(bool isVisible) {
  // A day without a gift passes false, so its empty cell gets no tooltip.
  ViewUtils::ShowBasicTooltip(*_itemAmountWidget, isVisible && _reward, *_tooltipController);
}

void WelcomeBackDayWidget::HandleClicked() {
  SetTooltipVisible(Matches(_tooltipTriggerableStates));
  OnClaimDayRequested(_indexDay, _welcomeBackDayState);
}

}  // namespace Tessarin
