#pragma once
#include "Game/Combat/Attacks/ProjectileAttackBase.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

struct LinearProjectileFields {
  bool _spawnSubprojectilesOnRangeExceeded = false;  // It then ends as if it had hit a wall.
};

// Flies straight ahead until it is past its range, or its lifetime is over if it has one. Without speed it stays
// where it is, which makes it a blast or a swing.
class LinearProjectile : public ProjectileAttackBase, LinearProjectileFields {
 public:
  void SetAttackData(const AttackData& attackData) override;
  void RenewProjectile() override;  // Its range and lifetime begin anew.

 protected:
  void onFixedStep() override;

 private:
  void Fly();
  void Age();

  float _distanceTraveled = 0;
  float _lifetimeTimer = 0;  // The seconds that are left; 0 for no limit.
};

struct GrowingLinearProjectileFields {
  Curve _scaleXCurve, _scaleYCurve, _scaleZCurve;  // By the seconds since it was fired.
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
