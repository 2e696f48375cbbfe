/*
 * Sets the character's speed from a curve over the task's time and passes destinations to its
 * movement behaviour. onAwake must run first, because that behaviour is reached through the
 * character it finds.
 */
#include "Game/AI/Tasks/Move.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"

template struct reflect::Class<Tessarin::Move, Tessarin::ActionWithTarget, Tessarin::MoveFields>;

namespace Tessarin {

MovementBehaviour& Move::GetMovementBehaviour() const { return *_aiCharacter->GetMovementBehaviour(); }

void Move::onAwake() {
  _aiCharacter = object().find<AICharacter>();
  _accelerationTime = 0;  // Some tasks count it over all their runs, but none into the character's next life.
  // Read here and not at each start, so a speed changed between runs does not become the one that
  // onEnd restores.
  if (_resetSpeedOnEnd) _startingBaseSpeed = GetMovementBehaviour().GetBaseSpeed();
}

TreeStatus Move::onUpdate() {
  _accelerationTime += Loop::delta();
  GetMovementBehaviour().SetBaseSpeed(_accelerationCurve.at(_accelerationTime) *
                                      _aiCharacter->GetCharacterData()->BaseSpeed);
  return TreeStatus::Running;
}

void Move::onEnd() {
  if (_stopMovementOnEnd) GetMovementBehaviour().StopMovement();
  if (_resetSpeedOnEnd) GetMovementBehaviour().SetBaseSpeed(_startingBaseSpeed);
}

void Move::SetDestination(Vec3 destination, bool isForced) {
  GetMovementBehaviour().MoveToDestination(destination, isForced);
}

Vec3 Move::GetTargetPerpendicular() const {
  // Swapping x and z and negating one gives the right angle: (0, 0, 2) becomes (-1, 0, 0).
  const Vec3 away = transform().position() - Target.get()->transform().position();
  return Vec3{-away.z, 0, away.x}.normalized();
}

}  // namespace Tessarin
