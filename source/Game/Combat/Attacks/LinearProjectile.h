#pragma once
#include "Game/Combat/Attacks/ProjectileAttackBase.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

struct LinearProjectileFields {
  // At the end of its range it then behaves as if it had hit a wall.
  bool _spawnSubprojectilesOnRangeExceeded = false;
};

// Flies straight ahead to the end of its range or duration. Without speed it stays in place, as an explosion
// or a melee attack.
class LinearProjectile : public ProjectileAttackBase, LinearProjectileFields {
 public:
  void SetAttackData(const AttackData& attackData) override;
  void RenewProjectile() override;  // Restarts its range and duration.

 protected:
  void onFixedStep() override;

 private:
  void Fly();
  void Age();

  float _distanceTraveled = 0;
  float _lifetimeTimer = 0;  // The remaining seconds, or 0 without a limit.
};

struct GrowingLinearProjectileFields {
  Curve _scaleXCurve, _scaleYCurve, _scaleZCurve;  // Over the seconds since it was fired.
};

class GrowingLinearProjectile : public LinearProjectile, GrowingLinearProjectileFields {
 public:
  void SetAttackData(const AttackData& attackData) override;

 protected:
  void onFixedStep() override;

 private:
  float _scaleTime = 0;
};

}  // namespace Tessarin
