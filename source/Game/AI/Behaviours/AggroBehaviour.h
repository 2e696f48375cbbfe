#pragma once
#include "engine/maths/Curve.h"

namespace engine {
class Body;
}

namespace Tessarin {

class TargetingBehaviour;

struct TargetWithThreat {
  Ref<Body> Rigidbody;
  float BaseThreat = 0;
  float ThreatMultiplierFromDistance = 1, ThreatMultiplierFromAngle = 1;
  float TotalThreat = 0;
};

struct AggroBehaviourFields {
  Ref<TargetingBehaviour> _targetingBehaviour;  // When left out, that of the same object.
  float _minDelayBetweenEvaluationsInSeconds = 0.8f;
  float _maxDelayBetweenEvaluationsInSeconds = 1.2f;
  float AggroMaxDistance = 8;
  bool _isThreatAffectedByDistance = true;
  Curve _threatMultiplierByDistance{{{0, 2}, {1, 1}}};  // By the distance as a share of AggroMaxDistance.
  bool _isThreatAffectedByAngle = true;
  Curve _threatMultiplierByAngle{{{0, 2}, {180, 0.5f}}};  // By the degrees from the character's facing.
};

// Now and then turns an AI character on the most threatening enemy nearby. It only ever changes targets: it leaves a
// character alone that has none, or one that is locked or was passed on by others.
class AggroBehaviour : public Component, AggroBehaviourFields {
 public:
  using AggroBehaviourFields::AggroMaxDistance;

  void ManualUpdate();  // The character calls this in every frame while the hero is near.
  void TargetBiggestThreatTarget();
  void EvaluateTargets();  // Also sets the time of the next evaluation.
  // Of the last evaluation; the first found among equally threatening ones.
  const std::optional<TargetWithThreat>& GetHighestThreatTarget() const { return _highestThreat; }

 protected:
  void validate() override;

 private:
  std::optional<TargetWithThreat> Evaluate(Body& rigidbody) const;

  std::optional<TargetWithThreat> _highestThreat;
  float _nextEvaluationTimestamp = 0;
};

}  // namespace Tessarin
