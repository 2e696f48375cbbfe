#pragma once
#include "Game/AI/Tasks/TasksWithTarget.h"
#include "engine/maths/Curve.h"

namespace Tessarin {

class MovementBehaviour;

struct MoveFields {
  bool _stopMovementOnEnd = true;
  bool _resetSpeedOnEnd = true;
  Curve _accelerationCurve{
      {{1, 1}}};  // What the character's base speed is multiplied by, over the task's seconds.
};

// Base of the tasks that move a character. They call each of its steps first; its update only sets the speed and
// returns Running.
class Move : public ActionWithTarget, MoveFields {
 protected:
  void onAwake() override;
  void onStart() override { _accelerationTime = 0; }
  TreeStatus onUpdate() override;
  void onEnd() override;

  virtual void SetDestination(Vec3 destination, bool isForced);
  // A unit vector on the ground, at right angles to the line from the target; zero when they stand on one spot.
  Vec3 GetTargetPerpendicular() const;
  MovementBehaviour& GetMovementBehaviour() const;

  Ref<AICharacter> _aiCharacter;
  float _accelerationTime = 0;

 private:
  float _startingBaseSpeed = 0;  // As it was when the tree started.
};

}  // namespace Tessarin
