/*
 * Turns a character towards a point that depends on the current LookAtMode. Each frame, onUpdate
 * asks TryGetPointOfMode for that point, flattens the way to it and turns by a limited angle. The
 * setters only store values, so a new mode, target or speed takes effect in the next update that
 * isn't skipped.
 */
#include "Game/AI/Behaviours/OrientationBehaviour.h"

#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"

template struct reflect::Class<Tessarin::OrientationBehaviour, engine::Component,
                               Tessarin::OrientationBehaviourFields>;

namespace Tessarin {

void OrientationBehaviour::validate() {
  LinkRequired(*this, _movementBehaviour, "_movementBehaviour");
  LinkRequired(*this, _character, "_character");
}

void OrientationBehaviour::SetBaseMaxRotationSpeed(float degreesPerSecond) {
  if (degreesPerSecond > 0) SetUnlessLocked(_baseMaxRotationSpeed, degreesPerSecond);
}

void OrientationBehaviour::SetMaxRotationSpeedMultiplier(float multiplier) {
  if (multiplier > 0) SetUnlessLocked(_maxRotationSpeedMultiplier, multiplier);
}

// Directions become a point relative to the character, so that the callers can treat all modes
// alike. A direction whose squared length is at most epsilon gives no point.
std::optional<Vec3> OrientationBehaviour::TryGetPointOfMode() const {
  const auto towards = [this](Vec2 direction) -> std::optional<Vec3> {
    if (direction.squaredLength() <= epsilon) return std::nullopt;
    return transform().position() + MathUtils::X0Y(direction);
  };
  switch (_lookAtMode) {
    case LookAtMode::MovementInputs: return towards(_movementBehaviour->GetMovementInputs());
    case LookAtMode::Direction: return towards(_lookAtDirection);
    case LookAtMode::Position: return MathUtils::X0Y(_lookAtPosition);
    case LookAtMode::Transform:
      return _lookAtTransform ? std::optional(_lookAtTransform->position()) : std::nullopt;
    case LookAtMode::Forward: break;
  }
  return std::nullopt;
}

Vec3 OrientationBehaviour::GetLookAtPosition() const {
  return TryGetPointOfMode().value_or(transform().position() + transform().forward());
}

void OrientationBehaviour::onUpdate() {
  if (!_character->GetCharacterData() || !_isActive || _character->IsStunned() ||
      _character->IsCriticallyHit())
    return;
  MaxRotationSpeed = _maxRotationSpeedMultiplier * _baseMaxRotationSpeed;

  const std::optional<Vec3> point = TryGetPointOfMode();
  // The height is dropped, so a higher or lower target doesn't tilt the character. A point
  // straight above or below leaves a zero vector, which gives nothing to look along.
  const Vec3 direction = point ? MathUtils::X0Z(*point - transform().position()) : Vec3{};
  if (direction == Vec3{}) return;
  const Quaternion desired =
      Quaternion::about(Vec3::up, _lookAtOffsetInDegrees) * Quaternion::lookAlong(direction);
  // With 100 degrees per second and a multiplier of 1.5, a frame of 0.02 seconds turns the
  // character by at most 3 degrees.
  transform().setRotation(turnTowards(transform().rotation(), desired, MaxRotationSpeed * Loop::delta()));
}

}  // namespace Tessarin
