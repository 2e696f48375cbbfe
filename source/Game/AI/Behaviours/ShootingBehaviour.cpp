/*
 * Turns the shoot button into uses of the hero's main ability, and keeps the target and the clip
 * up to date. Each frame, onUpdate first updates the target, then considers a reload, and then
 * fires if the button is held in OnHold mode; OnRelease mode fires from ReleaseShooting. The start
 * of an ability interrupts a reload through HandleIsUsingAbilityChanged. Two optional timestamps
 * carry state between frames: one ends the target lock after a release, the other delays the
 * automatic reload.
 */
#include "Game/AI/Behaviours/ShootingBehaviour.h"

#include "Game/AI/Behaviours/MeleeingBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/FactionUtils.h"
#include "Game/Combat/Target.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/physics/Body.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::ShootingBehaviour, engine::Component,
                               Tessarin::ShootingBehaviourFields>;

namespace Tessarin {

void ShootingBehaviour::validate() {
  LinkRequired(*this, _hero, "_hero");
  LinkRequired(*this, _targetingBehaviour, "_targetingBehaviour");
  LinkRequired(*this, _abilityBehaviour, "_abilityBehaviour");
  LinkIfPresent(*this, _meleeingBehaviour);
}

void ShootingBehaviour::onEnabled() {
  _abilityBehaviour->OnIsUsingAbilityChanged.add(this, &ShootingBehaviour::HandleIsUsingAbilityChanged);
}

void ShootingBehaviour::onDisabled() {
  if (_abilityBehaviour) _abilityBehaviour->OnIsUsingAbilityChanged.remove(this);
}

bool ShootingBehaviour::CanAct() const {
  return _hero->GetCharacterData() && !IsLocked() && !_hero->IsIncapacitated() && !_hero->IsSprinting();
}

void ShootingBehaviour::onUpdate() {
  if (!CanAct()) return;
  UpdateTarget();
  TryReloading();
  if (_shootMode == Mode::OnHold && _isPressingShoot) Attack();
}

// ---- The shoot button

void ShootingBehaviour::PressShooting() {
  _isPressingShoot = true;
  ReleaseTargetLockTimestamp.reset();
}

void ShootingBehaviour::ReleaseShooting() {
  if (IsLocked()) return CancelShooting();  // He would fire on once he may.
  if (_shootMode == Mode::OnRelease) {
    // Without a shot there is no reason to hold the target, so the lock ends now and not after the
    // usual delay.
    if (!CanAct()) {
      _isPressingShoot = false;
      ReleaseTargetLockTimestamp.reset();
      return _targetingBehaviour->Unlock();
    }
    if (enabled()) Attack();
  }
  CancelShooting();
}

void ShootingBehaviour::CancelShooting() {
  _isPressingShoot = false;
  ReleaseTargetLockTimestamp = Loop::gameTime();
}

// ---- Aiming

void ShootingBehaviour::UpdateTarget() {
  TargetingBehaviour& targeting = *_targetingBehaviour;
  // With a lock duration of 2 seconds, a release at game time 10 ends the lock in the first update
  // at 12 or later. Pressing again before that clears the timestamp and keeps the lock.
  const bool hasLockExpired = ReleaseTargetLockTimestamp &&
                              Loop::gameTime() >= *ReleaseTargetLockTimestamp + TargetLockDurationInSeconds;
  if (hasLockExpired) ReleaseTargetLockTimestamp.reset();
  if (!targeting.HasTarget() || hasLockExpired || !targeting.GetTarget()->IsValid()) targeting.Unlock();

  if (!targeting.IsTargetLocked()) {
    // During a melee attack the search is skipped, so that it doesn't replace the current target.
    if (!_meleeingBehaviour || !_meleeingBehaviour->IsMeleeing()) FindClosestTargetToAttack();
    if (targeting.HasTarget() && _isPressingShoot) targeting.Lock();
  }
  if (targeting.HasTarget()) DropTargetOutOfReach();
}

void ShootingBehaviour::FindClosestTargetToAttack() {
  Body* closest = _targetingBehaviour->GetClosestRigidbodyInLineOfSight(
      SearchArea::CameraView{_hero->GetMainCamera().get(), _offscreenBufferRatios, transform().position()},
      FactionUtils::GetLayerMask(_hero->GetEnemyFactions()));
  _targetingBehaviour->SetTarget(closest ? &closest->transform() : nullptr, TargetAcquisitionType::Natural);
}

// A locked target is kept when a wall hides it, but not when it is too far away.
void ShootingBehaviour::DropTargetOutOfReach() {
  const float distance = distanceBetween(_hero->GetRigidbody()->centerOfMass(),
                                         _targetingBehaviour->GetTarget()->transform().position());
  if (distance > _hero->GetCharacterData()->DetectRange ||
      (!_targetingBehaviour->IsLocked() && !_hero->IsTargetInLineOfSight()))
    _targetingBehaviour->ClearTarget();
}

// ---- Firing

void ShootingBehaviour::Attack() {
  // The order matters: no melee attack is tried while an ability is in use, and one that succeeds
  // takes the place of the shot.
  if (_abilityBehaviour->IsUsingAbility() || (_meleeingBehaviour && _meleeingBehaviour->TryMeleeing()))
    return;
  // The ability isn't awaited, so OnShoot is raised for each attempt, even one that ends in
  // OnMissFire.
  forget(UseWeaponAbilityAsync());
  OnShoot();
}

Task<> ShootingBehaviour::UseWeaponAbilityAsync() {
  // Held by value, so that a change of the main ability during the wait doesn't affect this shot.
  const AbilityDataPtr weapon = _hero->GetAbilitiesController()->GetPlayerMainAbility();
  const bool wasUsed =
      weapon && co_await _abilityBehaviour->UseAbilityInstantlyAsync(weapon, /*shouldShowForeshadow=*/true,
                                                                     /*isCheckingForRange=*/false);
  if (!wasUsed) OnMissFire();
}

// ---- The clip

const ProjectileDataPtr& ShootingBehaviour::GetProjectileData() const {
  // Until a weapon with projectiles is found, each call looks again. After that, the cached data
  // is returned.
  if (!_projectileData && _hero->GetAbilitiesController()) {
    const AbilityDataPtr& weapon = _hero->GetAbilitiesController()->GetPlayerMainAbility();
    if (weapon && !weapon->ProjectilesData.empty()) _projectileData = weapon->ProjectilesData.front();
  }
  return _projectileData;
}

// With a burst count of 6, an index of 0 means a full clip, 6 or more an empty one, and 1 to 5
// neither. Without projectile data, this check and IsWeaponClipEmpty both return false.
bool ShootingBehaviour::IsWeaponClipFull() const {
  return GetProjectileData() && _projectileData->GetBurstIndex() == 0;
}

bool ShootingBehaviour::IsWeaponClipEmpty() const {
  return GetProjectileData() && _projectileData->GetBurstIndex() >= _projectileData->GetBurstCount();
}

void ShootingBehaviour::TryReloading() {
  const AbilityDataPtr& weapon = _hero->GetAbilitiesController()->GetPlayerMainAbility();
  if (!weapon || _abilityBehaviour->IsUsingAbility() || IsReloading() || IsWeaponClipFull()) return;
  const bool isEmpty = IsWeaponClipEmpty();
  // An empty clip is reloaded at once, even while the button is held. A partly used one waits for
  // SecondsBeforeAutoReload, counted from the first update that gets past these checks.
  if (!isEmpty && _shootMode == Mode::OnHold && _isPressingShoot) return;

  if (!AutoReloadTimestamp) AutoReloadTimestamp = Loop::gameTime();
  if (!isEmpty && Loop::gameTime() < *AutoReloadTimestamp + SecondsBeforeAutoReload) return;
  AutoReloadTimestamp.reset();
  // A source that was stopped can't be used again, so each reload gets a new one before its token
  // is taken.
  _tokenSource = {};
  Catch(_reloadTask.emplace(
      _abilityBehaviour->StartInterruptableAbilityCooldownAsync(weapon, _tokenSource.get_token())));
}

void ShootingBehaviour::CancelReload() {
  _tokenSource.request_stop();
  _reloadTask.reset();
}

void ShootingBehaviour::HandleIsUsingAbilityChanged(bool isUsingAbility) {
  if (isUsingAbility) CancelReload();
  // Cleared at both the start and the end of an ability, so that the wait for an automatic reload
  // begins after the last use.
  AutoReloadTimestamp.reset();
}

}  // namespace Tessarin
