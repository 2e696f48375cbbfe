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

// The links are looked for on the same object when they are left out. Melee is optional.
struct ShootingBehaviourFields {
  Ref<Hero> _hero;
  Ref<TargetingBehaviour> _targetingBehaviour;
  Ref<CharacterAbilityBehaviour> _abilityBehaviour;
  Ref<MeleeingBehaviour> _meleeingBehaviour;
  ShootMode _shootMode = ShootMode::OnHold;
  OffscreenBufferRatios _offscreenBufferRatios;  // How far beyond the screen it looks for targets.
};

// The hero's weapon. It aims by itself at the closest enemy in sight, keeps that target while the shoot button is held
// and a moment longer, and reloads when the clip is empty or the hero has stopped shooting. The clip is the bursts of
// the main ability's first projectile. While it is locked it neither aims, fires nor reloads.
class ShootingBehaviour : public LockableBehaviour, ShootingBehaviourFields {
 public:
  using Mode = ShootMode;

  Event<> OnShoot;     // A shot was attempted.
  Event<> OnMissFire;  // The weapon's ability refused it.

  float TargetLockDurationInSeconds = 0.9f;
  float SecondsBeforeAutoReload = 1;
  std::optional<float> ReleaseTargetLockTimestamp;  // The game time at which the player let go.
  std::optional<float> AutoReloadTimestamp;         // Since when the weapon has been resting.

  // ---- The shoot button
  void PressShooting();
  void ReleaseShooting();  // In the mode OnRelease this fires.
  void CancelShooting();
  bool IsPressingShoot() const { return _isPressingShoot; }
  void SetIsPressingShoot(bool isPressing) { _isPressingShoot = isPressing; }

  // ---- The clip. Without a projectile it is neither full nor empty.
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
