#pragma once
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/Move.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/navigation/NavAgent.h"

namespace Tessarin {

// Base with functions that most movement tasks need. In the line for reflection, name Move as a task's base.
class MovementTask : public CharacterTask<Move> {
 protected:
  void MoveTo(Vec3 destination) { SetDestination(destination, /*isForced=*/false); }
  Vec3 GetTargetPosition() const { return Target.get()->transform().position(); }  // There must be a target.

  bool IsWithin(float distance, Vec3 point) const {
    return (point - GetPosition()).squaredLength() <= MathUtils::Square(distance);
  }
  // Returns true when the agent has arrived, has found no path, or has no destination.
  bool IsAgentAtRest() const { return !GetAgent().pathPending() && GetAgent().remainingDistance() == 0; }

  // Returns the point on the line from the target through the character, at the radius, moved sideways by
  // that distance.
  Vec3 GetPointAroundTarget(float radius, float sideways) const {
    return GetTargetPosition() - GetGroundWayTo(GetTargetPosition()).normalized() * radius +
           GetTargetPerpendicular() * sideways;
  }
};

}  // namespace Tessarin
