#pragma once
#include "Game/Combat/Attacks/AttackBase.h"

// Attacks that need no contact: they hit at the moment in which they are fired, and then end.
namespace Tessarin {

struct PredictedOnScreenProjectileFields {
  // How far outside the screen an enemy may be, as a share of the screen's size.
  float _softZonePercentage = 0.05f;
};

// Hits all living enemies of its attacker that are on the screen.
class PredictedOnScreenProjectile : public AttackBase, PredictedOnScreenProjectileFields {
 public:
  void ForceExecuteAttack(Target* target) override;

 protected:
  void onContactEnter(Collider&) override {}

 private:
  std::vector<Ref<Body>> _rigidbodies;
};

struct PredictedSingleTargetProjectileFields {
  // A shield blocks the attack if the dot product of the two characters' forward directions is below this.
  float _dotProductUsedForShieldBlock = -0.75f;
};

// Hits the attacker's target, unless a shield is between the two or the target faces the attacker with a
// shield.
class PredictedSingleTargetProjectile : public AttackBase, PredictedSingleTargetProjectileFields {
 public:
  void ForceExecuteAttack(Target* target) override;

 protected:
  void onContactEnter(Collider&) override {}

 private:
  bool TryHitShield(const DamageableBase& damageable, Vec3 impactPosition);
};

}  // namespace Tessarin
