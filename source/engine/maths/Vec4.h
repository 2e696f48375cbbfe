/*
 * Four floats with just the operators that lerp in Vectors.h needs, and an == that allows for
 * rounding.
 */
#pragma once
#include "engine/maths/Vectors.h"

namespace engine {

// Four numbers that belong together, such as a material's property.
struct Vec4 {
  float x = 0, y = 0, z = 0, w = 0;

  friend constexpr Vec4 operator+(Vec4 a, Vec4 b) { return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w}; }
  friend constexpr Vec4 operator-(Vec4 a, Vec4 b) { return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w}; }
  friend constexpr Vec4 operator*(Vec4 a, float factor) {
    return {a.x * factor, a.y * factor, a.z * factor, a.w * factor};
  }
  friend constexpr bool operator==(Vec4 a, Vec4 b) {
    // A difference of 0.000005 in one member alone squares to 2.5e-11 and still counts as equal.
    const Vec4 way = a - b;
    return way.x * way.x + way.y * way.y + way.z * way.z + way.w * way.w < equalityTolerance;
  }
};

}  // namespace engine
