#pragma once
#include "Game/Combat/Attacks/ProjectileAttackBase.h"

namespace Tessarin {

struct GroundProjectileFields {
  std::optional<FXData> _groundPhaseFX;  // Starts when it comes out of the ground.
};

// Comes out of the ground in front of the attacker, at the target's distance but within its range. It doesn't
// move: it waits there without any effect for as long as a flight would take, and then stays for its
// duration.
class GroundProjectile : public ProjectileAttackBase, GroundProjectileFields {
 public:
  void SetAttackData(const AttackData& attackData) override;

 protected:
  void onCreated() override;
  void onFixedStep() override;

 private:
  Vec3 FindAttackPosition() const;

  double _age = 0;  // Seconds of fixed steps since SetAttackData().
  float _delay = 0;
  bool _appeared = false;
};

}  // namespace Tessarin
