/*
 * Scores the enemies in a sphere around the character and hands the highest score to the targeting
 * behaviour. ManualUpdate holds the work back by the state of the target and by a timestamp.
 * EvaluateTargets draws the next timestamp and keeps the winner in _highestThreat, from which
 * TargetBiggestThreatTarget sets the target.
 */
#include "Game/AI/Behaviours/AggroBehaviour.h"

#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/FactionUtils.h"
#include "Game/Combat/Target.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/maths/Random.h"
#include "engine/physics/Body.h"

template struct reflect::Class<Tessarin::AggroBehaviour, engine::Component, Tessarin::AggroBehaviourFields>;

namespace Tessarin {

void AggroBehaviour::validate() {
  LinkRequired(*this, _targetingBehaviour, "_targetingBehaviour");
  float &min = _minDelayBetweenEvaluationsInSeconds, &max = _maxDelayBetweenEvaluationsInSeconds;
  // The maximum wins a conflict: 2 and 1 become 1 and 1.
  min = MathUtils::Clamp(min, 0, max);
  max = std::max(max, min);
}

void AggroBehaviour::ManualUpdate() {
  const TargetingBehaviour& targeting = *_targetingBehaviour;
  if (targeting.HasTarget() && !targeting.IsTargetLocked() && Loop::gameTime() >= _nextEvaluationTimestamp &&
      targeting.GetTargetAcquisitionType() != TargetAcquisitionType::Broadcast)
    TargetBiggestThreatTarget();
}

void AggroBehaviour::TargetBiggestThreatTarget() {
  EvaluateTargets();
  if (_highestThreat)
    _targetingBehaviour->SetTarget(&_highestThreat->Rigidbody->transform(), TargetAcquisitionType::Natural);
}

void AggroBehaviour::EvaluateTargets() {
  _nextEvaluationTimestamp =
      Loop::gameTime() +
      Random::global().floatIn(_minDelayBetweenEvaluationsInSeconds, _maxDelayBetweenEvaluationsInSeconds);
  // Cleared first, so that without a valid enemy nearby the result is empty and
  // TargetBiggestThreatTarget keeps the present target.
  _highestThreat.reset();
  const std::uint32_t enemies =
      FactionUtils::GetLayerMask(_targetingBehaviour->GetCharacterBase()->GetEnemyFactions());
  for (const Ref<Body>& hit : _targetingBehaviour->FindRigidbodies(
           SearchArea::Sphere{transform().position(), AggroMaxDistance}, enemies)) {
    const auto candidate = Evaluate(*hit);
    if (candidate && (!_highestThreat || candidate->TotalThreat > _highestThreat->TotalThreat))
      _highestThreat = candidate;
  }
}

std::optional<TargetWithThreat> AggroBehaviour::Evaluate(Body& rigidbody) const {
  const auto* target = rigidbody.object().find<Target>();
  if (!target || !target->IsValid()) return std::nullopt;

  TargetWithThreat threat{&rigidbody, target->GetBaseThreat()};
  // Height is ignored here, though the search sphere takes it into account.
  const Vec2 way = MathUtils::XZ(target->transform().position() - transform().position());
  if (_isThreatAffectedByDistance)
    threat.ThreatMultiplierFromDistance = _threatMultiplierByDistance.at(way.length() / AggroMaxDistance);
  if (_isThreatAffectedByAngle)
    threat.ThreatMultiplierFromAngle =
        _threatMultiplierByAngle.at(angleBetween(MathUtils::XZ(transform().forward()), way));
  // With the default curves, a base threat of 10 at the full 8 units gives 10 * 2 * 1 = 20
  // straight ahead and 10 * 0.5 * 1 = 5 directly behind. A negative product counts as 0, which can
  // still win if no other candidate scores more.
  threat.TotalThreat = std::max(
      threat.BaseThreat * threat.ThreatMultiplierFromAngle * threat.ThreatMultiplierFromDistance, 0.f);
  return threat;
}

}  // namespace Tessarin
