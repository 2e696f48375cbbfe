#pragma once
#include "engine/maths/Scalar.h"

namespace engine {

// What vectors of two and three dimensions have in common. Vec2.h and Vec3.h include this file.
template <class T>
concept AnyVector = requires(T vector) { vector.squaredLength(); };

// Vectors and colours are equal (==) when their squared difference is below this. To tell them apart exactly,
// compare the members.
inline constexpr float equalityTolerance = 9.99999944e-11f;

// Interpolates between two vectors or colours: 0 gives the first, 1 the second.
template <class T>
  requires requires(T a, T b, float fraction) { a + (b - a) * fraction; } && std::is_class_v<T>
constexpr T lerp(T from, T to, float fraction) {
  return from + (to - from) * clamp01(fraction);
}

template <AnyVector T>
float distanceBetween(T a, T b) {
  return (b - a).length();
}

// Returns degrees from 0 to 180; 0 when one of them is zero.
template <AnyVector T>
float angleBetween(T a, T b) {
  const float lengths = std::sqrt(a.squaredLength() * b.squaredLength());
  if (lengths < 1e-15f) return 0;
  return toDegrees(std::acos(std::clamp(dot(a, b) / lengths, -1.0f, 1.0f)));
}

// Moves by at most this distance, and lands exactly on the goal. A negative distance moves away from it.
template <AnyVector T>
T moveTowards(T from, T goal, float distance) {
  const T way = goal - from;
  const float squared = way.squaredLength();
  if (squared == 0 || (distance >= 0 && squared <= distance * distance)) return goal;
  return from + way / std::sqrt(squared) * distance;
}

}  // namespace engine
