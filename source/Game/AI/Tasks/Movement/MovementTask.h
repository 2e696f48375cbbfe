#pragma once
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/Move.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/navigation/NavAgent.h"

namespace Tessarin {

// A Move with the words that most of them need. A task's line for reflection names Move as its base.
class MovementTask : public CharacterTask<Move> {
 protected:
  void MoveTo(Vec3 destination) { SetDestination(destination, /*isForced=*/false); }
  Vec3 GetTargetPosition() const { return Target.get()->transform().position(); }  // There must be a target.

  bool IsWithin(float distance, Vec3 point) const {
    return (point - GetPosition()).squaredLength() <= MathUtils::Square(distance);
  }
  // It has arrived, has found no way, or was never sent anywhere.
  bool IsAgentAtRest() const { return !GetAgent().pathPending() && GetAgent().remainingDistance() == 0; }

  // On the line from the target through the character, at the radius, and from there so far to the side.
  Vec3 GetPointAroundTarget(float radius, float sideways) const {
    return GetTargetPosition() - GetGroundWayTo(GetTargetPosition()).normalized() * radius +
           GetTargetPerpendicular() * sideways;
  }
};

}  // namespace Tessarin
