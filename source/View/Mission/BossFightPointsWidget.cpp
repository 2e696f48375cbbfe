/*
 * Shows the points of a boss fight and the damage multiplier, both taken from each event. A new
 * total becomes the target of a routine that moves the shown number there over several frames.
 * Initialize must come first, since it stores the provider that the texts need.
 */
#include "View/Mission/BossFightPointsWidget.h"

#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::BossFightPointsWidget, engine::Component,
                               Tessarin::BossFightPointsWidgetFields>;

namespace Tessarin {

void BossFightPointsWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
  _abreviatedPointsText->setText(_localizationProvider->GetText("abbreviated_points_name"));
  SetTotalPoints(0, 0);
  SetDamagePointsMultiplier(1);
  // If the target was 0 already, SetTotalPoints returned early, so the text is written here in any
  // case.
  SetCurrentTotalPoints(0);
}

void BossFightPointsWidget::AddBossFightEvent(const BossFightEvent& bossFightEvent) {
  SetDamagePointsMultiplier(bossFightEvent.DamagePointsMultiplier);
  SetTotalPoints(bossFightEvent.TotalPoints, _secondsToReachTargetedTotalPoints);
}

void BossFightPointsWidget::SetCurrentTotalPoints(float points) {
  // The value keeps its fraction and only the text is rounded, so small steps aren't lost while
  // counting.
  _currentTotalPoints = points;
  if (_totalPointsText && _localizationProvider)
    _totalPointsText->setText(_localizationProvider->GetInt(roundToInt(points)));
}

void BossFightPointsWidget::SetDamagePointsMultiplier(float damagePointsMultiplier) {
  if (_damagePointsMultiplierText && _localizationProvider)
    _damagePointsMultiplierText->setText(_localizationProvider->GetText(
        "Boss_Fight_Damage_Points_Multiplier", {roundToInt(damagePointsMultiplier)}));
}

void BossFightPointsWidget::SetTotalPoints(float totalPoints, float secondsToReachTotalPoints) {
  // An event with an unchanged total doesn't restart the count that is under way.
  if (totalPoints == _targetedTotalPoints) return;
  _targetedTotalPoints = totalPoints;
  // Clearing the handle matters: below, a null _countUp means that no new count was started.
  stopRoutine(std::exchange(_countUp, nullptr));
  if (secondsToReachTotalPoints > 0 && activeAndEnabled())
    _countUp = startRoutine(CountTo(totalPoints, secondsToReachTotalPoints));
  if (!_countUp) SetCurrentTotalPoints(totalPoints);  // At once, or nobody sees it now.
}

Steps BossFightPointsWidget::CountTo(float target, float duration) {
  const float end = Loop::gameTime() + duration;
  // The count starts from the number shown now, so a new target doesn't make it jump back. From
  // 100 to 400 in 0.3 s the speed is 1000 per second, and a frame of 0.02 s adds 20.
  const float speed = std::abs(target - _currentTotalPoints) / duration;
  while (Loop::gameTime() < end) {
    SetCurrentTotalPoints(moveTowards(_currentTotalPoints, target, speed * Loop::delta()));
    co_yield frame;
  }
  // Frames seldom end exactly on time, so the last step sets the target itself.
  SetCurrentTotalPoints(target);
}

}  // namespace Tessarin
