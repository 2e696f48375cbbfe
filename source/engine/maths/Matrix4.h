#pragma once
#include "engine/maths/Quaternion.h"

namespace engine {

// Converts points from one space to another: it moves, rotates, scales and slants. The members are the 4
// columns of a 4x4 matrix without its last row, which is always 0 0 0 1. `a * b` applies b first.
struct Matrix4 {
  Vec3 right = Vec3::right, up = Vec3::up, forward = Vec3::forward;  // The images of the three unit vectors.
  Vec3 origin;

  // Returns the conversion from an object's own space to the space around it. Points are scaled first, then
  // rotated, then moved.
  static Matrix4 transform(Vec3 position, Quaternion rotation, Vec3 scale);
  // Returns the reverse conversion. Coordinates that were scaled to 0 come back as 0.
  static Matrix4 inverseTransform(Vec3 position, Quaternion rotation, Vec3 scale);

  constexpr Vec3 direction(Vec3 v) const { return right * v.x + up * v.y + forward * v.z; }
  constexpr Vec3 point(Vec3 p) const { return direction(p) + origin; }

  friend constexpr Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
    return {a.direction(b.right), a.direction(b.up), a.direction(b.forward), a.point(b.origin)};
  }
};

}  // namespace engine
