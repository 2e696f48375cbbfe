#pragma once
#include "engine/maths/Quaternion.h"

namespace engine {

// Takes points from one space to another: moves, turns, scales and slants. These are the 4 columns of a 4x4
// matrix, without its last row, which is always 0 0 0 1. `a * b` applies b first.
struct Matrix4 {
  Vec3 right = Vec3::right, up = Vec3::up, forward = Vec3::forward;  // The images of the three unit vectors.
  Vec3 origin;

  // From the space of something with this placement to the space around it: scaled first, then turned, then
  // moved.
  static Matrix4 transform(Vec3 position, Quaternion rotation, Vec3 scale);
  // And back. What was scaled to nothing comes back as 0.
  static Matrix4 inverseTransform(Vec3 position, Quaternion rotation, Vec3 scale);

  constexpr Vec3 direction(Vec3 v) const { return right * v.x + up * v.y + forward * v.z; }
  constexpr Vec3 point(Vec3 p) const { return direction(p) + origin; }

  friend constexpr Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
    return {a.direction(b.right), a.direction(b.up), a.direction(b.forward), a.point(b.origin)};
  }
};

}  // namespace engine
