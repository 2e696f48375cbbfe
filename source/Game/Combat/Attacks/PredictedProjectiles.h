#pragma once
#include "Game/Combat/Attacks/AttackBase.h"

// Strikes that need no contact: they hit in the moment in which they are fired, and end at once.
namespace Tessarin {

struct PredictedOnScreenProjectileFields {
  // How far outside the picture an enemy may be, as a share of the screen.
  float _softZonePercentage = 0.05f;
};

// Hits every living enemy of its attacker that the camera shows.
class PredictedOnScreenProjectile : public AttackBase, PredictedOnScreenProjectileFields {
 public:
  void ForceExecuteAttack(Target* target) override;

 protected:
  void onContactEnter(Collider&) override {}

 private:
  std::vector<Ref<Body>> _rigidbodies;
};

struct PredictedSingleTargetProjectileFields {
  // A shield blocks the strike when the dot product of the ways that the two characters face is below this.
  float _dotProductUsedForShieldBlock = -0.75f;
};

// Hits the firer's target, unless a shield stands between the two or the target faces the attacker with one.
class PredictedSingleTargetProjectile : public AttackBase, PredictedSingleTargetProjectileFields {
 public:
  void ForceExecuteAttack(Target* target) override;

 protected:
  void onContactEnter(Collider&) override {}

 private:
  bool TryHitShield(const DamageableBase& damageable, Vec3 impactPosition);
};

}  // namespace Tessarin
