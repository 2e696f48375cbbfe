/*
 * Connects a hero's weapon to the ammunition display. Binding fetches the hero's main ability and
 * projectile data, subscribes to their events and draws the first state; from then on the events
 * drive the bar, the reload gauge and the flash. The subscriptions last as long as the binding,
 * not just while the widget is visible, so a hidden widget still hears of health changes. The
 * gauge's progress comes from a stored start time, so it can resume in the middle of a reload.
 */
#include "Game/Presentation/Widgets/AmmoWidget.h"

#include "Core/ActionModeGameConstants.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Presentation/Widgets/WorldSpaceTransformFollower.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::AmmoWidget, Tessarin::ProgressBarWidget, Tessarin::AmmoWidgetFields>;

namespace Tessarin {

void AmmoWidget::validate() {
  if (!_worldSpaceTransformFollower)
    _worldSpaceTransformFollower = object().find<WorldSpaceTransformFollower>();
}

// Restarts the gauge's routine, which ended when the widget was hidden.
void AmmoWidget::onEnabled() {
  if (_shootingBehaviour) UpdateReloadWidget();
}

void AmmoWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                            ShootingBehaviour& shootingBehaviour) {
  // Must be set before binding, which already writes the number of shots and leaves the text alone
  // without a provider.
  _localizationProvider = std::move(localizationProvider);
  BindShootingBehaviour(&shootingBehaviour);
  // Needs the projectile data from the binding. With 3 bursts of 5 shots the total is 15, so a
  // minimum of 10 shows the number, and the tiles set for the bursts are reduced to one.
  const bool showsNumber = GetTotalShots() >= _minAmmoToShowAmmoCount;
  _ammoCountContainer->setActive(showsNumber);
  if (showsNumber) _burstCountImage->setTiles(1);
}

void AmmoWidget::BindShootingBehaviour(Ref<ShootingBehaviour> shootingBehaviour) {
  // Removes the handlers from the former weapon and hero, which would otherwise go on updating
  // this widget.
  UnbindShootingBehaviour();
  _shootingBehaviour = std::move(shootingBehaviour);
  if (!_shootingBehaviour) return;
  Hero& hero = *_shootingBehaviour->GetHero();
  _mainAbility = hero.GetAbilitiesController()->GetPlayerMainAbility();
  _projectileData = _shootingBehaviour->GetProjectileData();
  _missFireDurationInSeconds = ActionModeGameConstants::GetMissFireDurationInSeconds();
  _worldSpaceTransformFollower->SetAnchor(hero.GetAmmoWidgetAnchor() ? hero.GetAmmoWidgetAnchor()
                                                                     : &hero.transform());
  _burstCountImage->setTiles(_projectileData ? _projectileData->GetBurstCount() : 1);

  hero.OnHealthChanged.add(this, &AmmoWidget::HandleHealthChanged);
  _shootingBehaviour->OnMissFire.add(this, &AmmoWidget::HandleMissFire);
  if (_mainAbility) _mainAbility->OnInterruptableCooldownUpdated.add(this, &AmmoWidget::UpdateReloadWidget);
  if (_projectileData) _projectileData->OnProjectileUpdated.add(this, &AmmoWidget::UpdateAmmoWidget);
  // The events only report later changes, so the present state is drawn once by hand.
  UpdateAmmoWidget();
  UpdateReloadWidget();
  GameObjectExtensions::SetActiveIfNotNull(_missFire, false);
}

void AmmoWidget::UnbindShootingBehaviour() {
  // The members are cleared as the handlers are removed, so a second call finds nothing to do. The
  // hero may be gone before the weapon, hence the check.
  if (const Ref<ShootingBehaviour> shooting = std::exchange(_shootingBehaviour, nullptr)) {
    if (shooting->GetHero()) shooting->GetHero()->OnHealthChanged.remove(this);
    shooting->OnMissFire.remove(this);
  }
  if (const auto ability = std::exchange(_mainAbility, nullptr))
    ability->OnInterruptableCooldownUpdated.remove(this);
  if (const auto projectile = std::exchange(_projectileData, nullptr))
    projectile->OnProjectileUpdated.remove(this);
}

int AmmoWidget::GetTotalShots() const {
  return _projectileData ? _projectileData->GetBurstCount() * _projectileData->GetAmmoCount() : 0;
}

void AmmoWidget::UpdateAmmoWidget() {
  if (!_projectileData) return;
  const int total = GetTotalShots();
  // The shots of finished bursts and those fired in the current one are subtracted. With 3 bursts
  // of 4 shots, burst index 1 and ammo index 1, 12 - 1 - 4 = 7 are left.
  const int left = total - _projectileData->GetAmmoIndex() -
                   _projectileData->GetBurstIndex() * _projectileData->GetAmmoCount();
  UpdateProgressBarFill(static_cast<float>(left), static_cast<float>(total), 0);
  if (total >= _minAmmoToShowAmmoCount && _localizationProvider)
    _ammoCountText->setText(_localizationProvider->GetInt(left));
}

void AmmoWidget::UpdateReloadWidget() {
  // The old routine must stop first, or two would write to the same gauge. The gauge is then
  // emptied and stays so without a running cooldown, during a scripted sequence or while the
  // widget is hidden; onEnabled calls this again.
  stopRoutine(std::exchange(_reloadRoutine, nullptr));
  _reloadWidget->UpdateProgressBarFillRatio(0, 0);
  if (!_mainAbility || !_shootingBehaviour || !object().active()) return;
  const std::optional<float> start = _mainAbility->GetInterruptableCooldownStartTimestamp();
  if (start && !_shootingBehaviour->GetHero()->IsControlledByScriptedSequence())
    _reloadRoutine = startRoutine(ShowReload(*start, _mainAbility->Cooldown));
}

// With a start at 10 and a cooldown of 2 seconds, time 11 gives 0.5. The first ratio above 1 is
// still passed to the gauge before the loop ends, so it doesn't stop just short of full. A
// cooldown of zero or less skips the loop and thus the division.
Steps AmmoWidget::ShowReload(float startTimestamp, float cooldown) {
  for (float ratio = 0; cooldown > 0 && ratio >= 0 && ratio <= 1;) {
    ratio = (Loop::gameTime() - startTimestamp) / cooldown;
    _reloadWidget->UpdateProgressBarFillRatio(ratio, 0);
    co_yield endOfFrame;
  }
}

void AmmoWidget::HandleMissFire() {
  GameObjectExtensions::SetActiveIfNotNull(_missFire, true);
  // A running task reads this time anew in each frame, so another refused shot prolongs the flash
  // without a second task. With a duration of 0.1, refusals at 5.00 and 5.06 keep it visible until
  // 5.16.
  _missFireTimestamp = Loop::gameTime();
  if (!_missFireTask || _missFireTask->done()) Catch(_missFireTask.emplace(HideMissFireWhenOver()));
}

Task<> AmmoWidget::HideMissFireWhenOver() {
  while (Loop::gameTime() < _missFireTimestamp + _missFireDurationInSeconds) co_await nextFrame();
  GameObjectExtensions::SetActiveIfNotNull(_missFire, false);
}

void AmmoWidget::HandleHealthChanged(const HealthChangeEventData&) {
  // Hiding also ends the reload routine. If the hero is alive at a later health change, the widget
  // reappears and onEnabled restarts the gauge.
  object().setActive(_shootingBehaviour && _shootingBehaviour->GetHero()->IsAlive());
}

}  // namespace Tessarin
