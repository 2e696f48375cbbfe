#pragma once
#include "Game/Combat/CombatTypes.h"
#include "GameData/Requirements.h"

namespace engine {
class Transform;
}

namespace Tessarin {

// The data of one kind of projectile in an ability, shared by all its shots. Between two cooldowns an ability
// fires BurstCount bursts. A burst consists of AmmoCount volleys, and a volley of ProjectileCount
// projectiles. Durations are in seconds and angles in degrees.
class ActionModeProjectileData {
 public:
  Event<> OnProjectileUpdated;  // Raised by each of the four setters, even if the value hasn't changed.

  Text Id;
  Text ProjectileTemplateId;
  std::span<const Condition> Conditions;
  float ForeshadowDisplayDuration = 0;

  // ---- Firing
  int GetAmmoIndex() const { return _ammoIndex; }  // The number of volleys fired in the current burst.
  int GetAmmoCount() const { return _ammoCount; }
  int GetBurstIndex() const { return _burstIndex; }  // The number of bursts fired since the last cooldown.
  int GetBurstCount() const { return _burstCount; }
  void SetAmmoIndex(int index) { Set(_ammoIndex, index); }
  void SetAmmoCount(int count) { Set(_ammoCount, count); }
  void SetBurstIndex(int index) { Set(_burstIndex, index); }
  void SetBurstCount(int count) { Set(_burstCount, count); }

  std::int32_t ProjectileCount = 0, SubProjectileCount = 0;
  float TimeToShootAllAmmo = 0;  // The duration of a burst.
  float BurstDelay = 0;          // From the end of one burst to the start of the next.
  float LastBurstTimeStamp = 0;  // The game time at which the last burst started.

  float GetTimeToShootOneAmmo() const { return TimeToShootAllAmmo / static_cast<float>(_ammoCount); }
  void ResetBursts() {
    if (_burstIndex > 0) SetBurstIndex(0);
  }
  bool IsBurstReady(float gameTime) const {
    return _burstIndex < _burstCount && gameTime > LastBurstTimeStamp + BurstDelay + TimeToShootAllAmmo;
  }

  // ---- Aim and position
  AbilityProjectileFormation ProjectileFormation = AbilityProjectileFormation::Linear;
  float ProjectileFormationAngle = 0;
  bool IsProjectileFormationDistributedRandomly = false;
  bool IsUsingAccuracy = false;
  ProjectileSpawnMode SpawnMode = ProjectileSpawnMode::Unparented;
  Ref<Transform> Parent;  // The transform to which it is attached.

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
  // The decrease of damage from the centre of an explosion to its edge. The thresholds are shares of the
  // radius.
  float SmallerRadiusThreshold = 0, SmallerRadiusDamageRatio = 1;
  float LargerRadiusThreshold = 1, LargerRadiusDamageRatio = 1;
  std::vector<EffectDataPtr> OnHitEffects;
  std::vector<ProjectileDataPtr> SubProjectiles;  // Fired from the point of impact.
  std::int32_t HitCount = 0;  // Hits of all its shots in flight. The first shot that ends resets the number.

 private:
  void Set(int& field, int value) {
    field = value;
    OnProjectileUpdated();
  }

  int _ammoIndex = 0, _ammoCount = 0, _burstIndex = 0, _burstCount = 0;
};

}  // namespace Tessarin
