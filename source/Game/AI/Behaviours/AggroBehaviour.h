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
  Ref<TargetingBehaviour> _targetingBehaviour;  // If null, the one on the same object.
  float _minDelayBetweenEvaluationsInSeconds = 0.8f;
  float _maxDelayBetweenEvaluationsInSeconds = 1.2f;
  float AggroMaxDistance = 8;
  bool _isThreatAffectedByDistance = true;
  // The distance is given as a share of AggroMaxDistance.
  Curve _threatMultiplierByDistance{{{0, 2}, {1, 1}}};
  bool _isThreatAffectedByAngle = true;
  // The angle is measured in degrees from the direction that the character faces.
  Curve _threatMultiplierByAngle{{{0, 2}, {180, 0.5f}}};
};

// Regularly makes an AI character target the most threatening enemy nearby. It only replaces targets: a
// character without a target is left alone, and so is one whose target is locked or was passed on by others.
class AggroBehaviour : public Component, AggroBehaviourFields {
 public:
  using AggroBehaviourFields::AggroMaxDistance;

  void ManualUpdate();  // The character calls it in each frame while the hero is near.
  void TargetBiggestThreatTarget();
  void EvaluateTargets();  // Also sets the time of the next evaluation.
  // Returns the result of the last evaluation. Among equally threatening enemies it is the first one found.
  const std::optional<TargetWithThreat>& GetHighestThreatTarget() const { return _highestThreat; }

 protected:
  void validate() override;

 private:
  std::optional<TargetWithThreat> Evaluate(Body& rigidbody) const;

  std::optional<TargetWithThreat> _highestThreat;
  float _nextEvaluationTimestamp = 0;
};

}  // namespace Tessarin
