#pragma once
#include "Game/Combat/Attacks/AttackBase.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

struct InterlockingGroundTremorFields {
  Curve _heightCurve{{{1, 1}}};  // The height over the seconds since SetAttackData().
};

// A part of a barrier of moving ground. It faces a random direction, and rises and sinks until its duration
// is over. Without a duration it stays.
class InterlockingGroundTremor : public AttackBase, InterlockingGroundTremorFields {
 public:
  void SetAttackData(const AttackData& attackData) override;

 protected:
  void onUpdate() override;

 private:
  void UpdateHeight();

  float _timer = 0;
  float _clearTime = 0;  // In game time.
};

}  // namespace Tessarin
