#pragma once
#include "engine/maths/Vectors.h"

namespace engine {

// A point or direction on the screen (x right, y up) or on the ground.
struct Vec2 {
  float x = 0, y = 0;

  constexpr float squaredLength() const { return x * x + y * y; }
  float length() const { return std::sqrt(squaredLength()); }
  // Returns the same direction with length 1, or zero for a length up to 1e-5.
  Vec2 normalized() const { return length() > 1e-5f ? *this / length() : Vec2{}; }

  friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
  friend constexpr Vec2 operator*(Vec2 a, float factor) { return {a.x * factor, a.y * factor}; }
  friend constexpr Vec2 operator/(Vec2 a, float divisor) { return {a.x / divisor, a.y / divisor}; }
  constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  constexpr Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  constexpr Vec2& operator*=(float factor) { return *this = *this * factor; }
  friend constexpr bool operator==(Vec2 a, Vec2 b) { return (a - b).squaredLength() < equalityTolerance; }
};

constexpr float dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
// Multiplies each coordinate with its own factor.
constexpr Vec2 scaled(Vec2 a, Vec2 factors) { return {a.x * factors.x, a.y * factors.y}; }

}  // namespace engine
