#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

// A rotation; Quaternion{} changes nothing. `a * b` rotates by b first; `a * vector` rotates the vector. A
// positive angle about the up axis turns forward to the right, and one about the right axis turns it down.
struct Quaternion {
  float x = 0, y = 0, z = 0, w = 1;

  // Returns a rotation about an axis of any length. A zero axis gives no rotation.
  static Quaternion about(Vec3 axis, float degrees);
  // Rotates first about z, then about x, then about y.
  static Quaternion fromEuler(Vec3 degrees);
  // Returns the rotation that turns forward to the direction, with the head towards `up`. A zero direction
  // gives no rotation, so check for it before you rotate an object, or the object is reset.
  static Quaternion lookAlong(Vec3 direction, Vec3 up = Vec3::up);

  // Returns each angle in [0, 360).
  Vec3 eulerAngles() const;
  // Returns the opposite rotation.
  constexpr Quaternion inverse() const { return {-x, -y, -z, w}; }
  // Restores length 1. Long chains of products drift away from it, and authored values may be off. Zero
  // becomes no rotation.
  Quaternion normalized() const;

  friend Quaternion operator*(Quaternion a, Quaternion b);
  friend Vec3 operator*(Quaternion rotation, Vec3 vector);
};

// Returns 1 or -1 for equal rotations.
constexpr float dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

// Returns the angle in degrees between two rotations, from 0 to 180. An angle below 0.16 is returned as 0.
float angleBetween(Quaternion a, Quaternion b);

// Interpolates evenly on the shortest way; exact at both ends.
Quaternion slerp(Quaternion from, Quaternion to, float fraction);

// Rotates by at most this many degrees, and lands exactly on the goal.
Quaternion turnTowards(Quaternion from, Quaternion goal, float degrees);

}  // namespace engine
