#pragma once
#include "Game/Combat/Attacks/AttackBase.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

struct InterlockingGroundTremorFields {
  Curve _heightCurve{{{1, 1}}};  // By the seconds since it was armed.
};

// One piece of a barrier of heaving ground. It faces a random way, and rises and sinks until its lifetime is over.
// Without a lifetime it stays.
class InterlockingGroundTremor : public AttackBase, InterlockingGroundTremorFields {
 public:
  void SetAttackData(const AttackData& attackData) override;

 protected:
  void onUpdate() override;

 private:
  void UpdateHeight();

  float _timer = 0;
  float _clearTime = 0;  // Game time.
};

}  // namespace Tessarin
