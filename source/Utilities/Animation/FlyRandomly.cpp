/*
 * Flies an object between random points: an update draws a new target once the current one is
 * near, adds an acceleration to the velocity in _speed, caps its length, then moves the object and
 * turns it along that velocity.
 */
#include "Utilities/Animation/FlyRandomly.h"

#include "engine/maths/Random.h"

template struct reflect::Class<Tessarin::FlyRandomly, engine::Component, Tessarin::FlyRandomlyFields>;

namespace Tessarin {

void FlyRandomly::onUpdate() {
  const Vec3 toTarget = _nextPosition - transform().position();
  // The rest of this update still steers by the old toTarget; the new target counts from the next
  // one.
  if (toTarget.length() < MinDistanceForNextPosition) _nextPosition = DrawPosition();

  _speed += GetAcceleration(toTarget) * Loop::delta();
  if (_speed.length() > FlyMaxSpeed) _speed = _speed.normalized() * FlyMaxSpeed;
  transform().setPosition(transform().position() + _speed * Loop::delta());
  transform().lookAlong(_speed);
}

Vec3 FlyRandomly::DrawPosition() const {
  Vec3 position = SpherePosition + Random::cosmetic().inUnitBall() * SphereRadius;
  position.y = std::max(position.y, MinimumHeight);
  return position;
}

Vec3 FlyRandomly::GetAcceleration(Vec3 toTarget) const {
  const Vec3 forward = transform().forward();
  // Squared below: 0.5 above the minimum gives a lift of 4, 2 above gives 0.25.
  const float height = transform().position().y - MinimumHeight;
  // Within a millimetre of the minimum height the lift grows no more: at the height itself it would be infinite.
  const Vec3 lift = Vec3::up / std::max(height * height, 1e-6f);

  const float distance = toTarget.length();
  if (distance == 0) return forward * FlyAcceleration + lift;
  const Vec3 direction = toTarget / distance;
  if (dot(direction, _speed) >= 0) return direction * FlyAcceleration + lift;
  // Dropping the part along forward makes it turn sideways instead of braking.
  return projectOnPlane(direction, forward) * TurnAcceleration + lift;
}

}  // namespace Tessarin
