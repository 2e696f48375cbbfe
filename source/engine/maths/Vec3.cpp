/*
 * Projects, measures and turns directions, and smooths positions by running the scalar spring once
 * for each coordinate.
 */
#include "engine/maths/Vec3.h"

#include "engine/maths/Quaternion.h"

namespace engine {

Vec3 projectOnPlane(Vec3 vector, Vec3 normal) {
  const float squared = normal.squaredLength();
  // A zero normal leaves the vector as it is; the division would give NaN.
  return squared < epsilon ? vector : vector - normal * dot(vector, normal) / squared;
}

float signedAngle(Vec3 from, Vec3 to, Vec3 axis) {
  const float angle = angleBetween(from, to);
  return dot(axis, cross(from, to)) < 0 ? -angle : angle;
}

Vec3 turnTowards(Vec3 direction, Vec3 goal, float degrees) {
  if (goal == Vec3{}) return direction;
  if (angleBetween(direction, goal) <= degrees) return goal;
  Vec3 axis = cross(direction, goal).normalized();
  // Opposite directions have a zero cross product, so up takes over as the axis. Between up and
  // down that vanishes too, and right is used.
  if (axis == Vec3{}) axis = projectOnPlane(Vec3::up, direction).normalized();
  if (axis == Vec3{}) axis = Vec3::right;
  return Quaternion::about(axis, degrees) * direction;
}

Vec3 smoothDamp(Vec3 position, Vec3 goal, Vec3& velocity, float smoothingTime, float step) {
  return {smoothDamp(position.x, goal.x, velocity.x, smoothingTime, step),
          smoothDamp(position.y, goal.y, velocity.y, smoothingTime, step),
          smoothDamp(position.z, goal.z, velocity.z, smoothingTime, step)};
}

}  // namespace engine
