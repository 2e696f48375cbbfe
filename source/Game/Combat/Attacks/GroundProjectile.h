#pragma once
#include "Game/Combat/Attacks/ProjectileAttackBase.h"

namespace Tessarin {

struct GroundProjectileFields {
  std::optional<FXData> _groundPhaseFX;  // Plays from the moment that it emerges.
};

// Bursts from the ground in front of its firer, as far away as the target but within its range. It doesn't travel:
// it waits there, touching nothing, for the time that the way would take, and then stays for its lifetime.
class GroundProjectile : public ProjectileAttackBase, GroundProjectileFields {
 public:
  void SetAttackData(const AttackData& attackData) override;

 protected:
  void onCreated() override;
  void onFixedStep() override;

 private:
  Vec3 FindAttackPosition() const;

  double _age = 0;  // Seconds of fixed steps since it was armed.
  float _delay = 0;
  bool _appeared = false;
};

}  // namespace Tessarin
