#pragma once
#include <stop_token>

#include "Data/Missions/OffscreenBufferRatios.h"
#include "Game/AI/Behaviours/LockableBehaviour.h"
#include "Game/Combat/CombatTypes.h"

namespace Tessarin {

class CharacterAbilityBehaviour;
class Hero;
class MeleeingBehaviour;
class TargetingBehaviour;

enum class ShootMode { OnHold, OnRelease };

// If null, those on the same object. The melee behaviour is optional.
struct ShootingBehaviourFields {
  Ref<Hero> _hero;
  Ref<TargetingBehaviour> _targetingBehaviour;
  Ref<CharacterAbilityBehaviour> _abilityBehaviour;
  Ref<MeleeingBehaviour> _meleeingBehaviour;
  ShootMode _shootMode = ShootMode::OnHold;
  OffscreenBufferRatios _offscreenBufferRatios;  // How far outside the screen it searches for targets.
};

// The hero's weapon. It aims at the closest visible enemy, and keeps that target while the shoot button is
// pressed and for a moment longer. It reloads when the clip is empty or the hero has stopped shooting. The
// clip contains the bursts of the main ability's first projectile. While the behaviour is locked, it doesn't
// aim, fire or reload.
class ShootingBehaviour : public LockableBehaviour, ShootingBehaviourFields {
 public:
  using Mode = ShootMode;

  Event<> OnShoot;     // Raised for each attempted shot.
  Event<> OnMissFire;  // Raised when the weapon's ability refuses the shot.

  float TargetLockDurationInSeconds = 0.9f;
  float SecondsBeforeAutoReload = 1;
  std::optional<float> ReleaseTargetLockTimestamp;  // The game time at which the player released the button.
  std::optional<float> AutoReloadTimestamp;         // The game time since which the weapon has not been used.

  // ---- The shoot button
  void PressShooting();
  void ReleaseShooting();  // Fires if the shoot mode is OnRelease, but not while it is locked.
  void CancelShooting();
  bool IsPressingShoot() const { return _isPressingShoot; }
  void SetIsPressingShoot(bool isPressing) { _isPressingShoot = isPressing; }

  // ---- The clip. Without projectile data it is neither full nor empty.
  const ProjectileDataPtr& GetProjectileData() const;
  bool IsWeaponClipFull() const;
  bool IsWeaponClipEmpty() const;
  bool IsReloading() const { return _reloadTask && !_reloadTask->done(); }
  void CancelReload();

  const Ref<Hero>& GetHero() const { return _hero; }
  const Ref<TargetingBehaviour>& GetTargetingBehaviour() const { return _targetingBehaviour; }
  Mode GetShootMode() const { return _shootMode; }
  void SetOffscreenBuffer(OffscreenBufferRatios ratios) { _offscreenBufferRatios = ratios; }

 protected:
  void validate() override;
  void onEnabled() override;
  void onUpdate() override;
  void onDisabled() override;

 private:
  bool CanAct() const;
  void UpdateTarget();
  void FindClosestTargetToAttack();
  void DropTargetOutOfReach();
  void Attack();
  Task<> UseWeaponAbilityAsync();
  void TryReloading();
  void HandleIsUsingAbilityChanged(bool isUsingAbility);

  bool _isPressingShoot = false;
  mutable ProjectileDataPtr _projectileData;
  std::optional<Task<>> _reloadTask;
  std::stop_source _tokenSource{std::nostopstate};
};

}  // namespace Tessarin
