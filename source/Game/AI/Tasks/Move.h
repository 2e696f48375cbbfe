#pragma once
#include "Game/AI/Tasks/TasksWithTarget.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

class MovementBehaviour;

struct MoveFields {
  bool _stopMovementOnEnd = true;
  bool _resetSpeedOnEnd = true;
  Curve _accelerationCurve{
      {{1, 1}}};  // The factor for the character's base speed, over the task's time in seconds.
};

// Base of the tasks that move a character. Overrides call the base function first. The update only sets the
// speed and returns Running.
class Move : public ActionWithTarget, MoveFields {
 protected:
  void onAwake() override;
  void onStart() override { _accelerationTime = 0; }
  TreeStatus onUpdate() override;
  void onEnd() override;

  virtual void SetDestination(Vec3 destination, bool isForced);
  // Returns a unit vector on the ground, perpendicular to the line from the target, or zero if both are at
  // the same position.
  Vec3 GetTargetPerpendicular() const;
  MovementBehaviour& GetMovementBehaviour() const;

  Ref<AICharacter> _aiCharacter;
  float _accelerationTime = 0;

 private:
  float _startingBaseSpeed = 0;  // The base speed when the tree started.
};

}  // namespace Tessarin
