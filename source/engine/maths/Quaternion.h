#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

// A rotation; Quaternion{} turns nothing. `a * b` turns by b first, `a * vector` turns the vector. A positive
// angle turns forward to the right when it is about the up axis, and down when it is about the right axis.
struct Quaternion {
  float x = 0, y = 0, z = 0, w = 1;

  // A turn about an axis of any length; a zero axis turns nothing.
  static Quaternion about(Vec3 axis, float degrees);
  // First about z, then x, then y.
  static Quaternion fromEuler(Vec3 degrees);
  // Turns forward to the direction, with the head towards `up`. A zero direction turns nothing: whoever turns
  // an object checks for it and leaves the object as it is.
  static Quaternion lookAlong(Vec3 direction, Vec3 up = Vec3::up);

  // Each in [0, 360).
  Vec3 eulerAngles() const;
  // Turns back.
  constexpr Quaternion inverse() const { return {-x, -y, -z, w}; }
  // Many products on end drift away from length 1, and so may authored values: this puts it right. Zero turns
  // nothing.
  Quaternion normalized() const;

  friend Quaternion operator*(Quaternion a, Quaternion b);
  friend Vec3 operator*(Quaternion rotation, Vec3 vector);
};

// 1 or -1 when both turn the same way.
constexpr float dot(Quaternion a, Quaternion b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

// The angle in degrees of the turn from one to the other, from 0 to 180; 0 when it is below 0.16.
float angleBetween(Quaternion a, Quaternion b);

// Between two rotations the short way round, evenly; at 0 exactly the first, at 1 exactly the second.
Quaternion slerp(Quaternion from, Quaternion to, float fraction);

// By at most so many degrees, landing exactly on the goal.
Quaternion turnTowards(Quaternion from, Quaternion goal, float degrees);

}  // namespace engine
