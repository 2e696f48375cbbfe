#pragma once
#include "Game/Combat/CombatTypes.h"
#include "GameData/Requirements.h"

namespace engine {
class Transform;
}

namespace Tessarin {

// One kind of projectile of one ability; all its shots share this object. Between two cooldowns an ability fires
// BurstCount bursts, a burst has AmmoCount volleys, and a volley has ProjectileCount projectiles. Durations are
// seconds, angles degrees.
class ActionModeProjectileData {
 public:
  Event<> OnProjectileUpdated;  // Each of the four setters raises it, also for an unchanged value.

  Text Id;
  Text ProjectileTemplateId;
  std::span<const Condition> Conditions;
  float ForeshadowDisplayDuration = 0;

  // ---- Firing
  int GetAmmoIndex() const { return _ammoIndex; }  // Volleys fired in the running burst.
  int GetAmmoCount() const { return _ammoCount; }
  int GetBurstIndex() const { return _burstIndex; }  // Bursts fired since the last cooldown.
  int GetBurstCount() const { return _burstCount; }
  void SetAmmoIndex(int index) { Set(_ammoIndex, index); }
  void SetAmmoCount(int count) { Set(_ammoCount, count); }
  void SetBurstIndex(int index) { Set(_burstIndex, index); }
  void SetBurstCount(int count) { Set(_burstCount, count); }

  std::int32_t ProjectileCount = 0, SubProjectileCount = 0;
  float TimeToShootAllAmmo = 0;  // The length of a burst.
  float BurstDelay = 0;          // From the end of one burst to the next.
  float LastBurstTimeStamp = 0;  // The game time at which the last burst began.

  float GetTimeToShootOneAmmo() const { return TimeToShootAllAmmo / static_cast<float>(_ammoCount); }
  void ResetBursts() {
    if (_burstIndex > 0) SetBurstIndex(0);
  }
  bool IsBurstReady(float gameTime) const {
    return _burstIndex < _burstCount && gameTime > LastBurstTimeStamp + BurstDelay + TimeToShootAllAmmo;
  }

  // ---- Aiming and placing
  AbilityProjectileFormation ProjectileFormation = AbilityProjectileFormation::Linear;
  float ProjectileFormationAngle = 0;
  bool IsProjectileFormationDistributedRandomly = false;
  bool IsUsingAccuracy = false;
  ProjectileSpawnMode SpawnMode = ProjectileSpawnMode::Unparented;
  Ref<Transform> Parent;  // What it is attached to.

  // ---- Flight
  float Scale = 0;
  float Lifetime = 0;
  float Range = 0, RangeRandomModifier = 0;
  float Speed = 0;
  ProjectileTriggerType TriggerType = ProjectileTriggerType::None;
  float DetonationTriggerDuration = 0;
  std::int32_t DetonationCount = 0;

  // ---- Impact
  ProjectileModifier ProjectileModifiers = ProjectileModifier::None;
  bool IgnoreShield = false;
  // How damage falls off from the centre of a blast. The thresholds are shares of its radius.
  float SmallerRadiusThreshold = 0, SmallerRadiusDamageRatio = 1;
  float LargerRadiusThreshold = 1, LargerRadiusDamageRatio = 1;
  std::vector<EffectDataPtr> OnHitEffects;
  std::vector<ProjectileDataPtr> SubProjectiles;  // Fired from where it hits.
  std::int32_t HitCount = 0;                      // Of all its shots in flight; the first to end resets it.

 private:
  void Set(int& field, int value) {
    field = value;
    OnProjectileUpdated();
  }

  int _ammoIndex = 0, _ammoCount = 0, _burstIndex = 0, _burstCount = 0;
};

}  // namespace Tessarin
