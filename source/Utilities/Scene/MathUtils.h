#pragma once
#include "engine/maths/Scalar.h"
#include "engine/maths/Vec2.h"
#include "engine/maths/Vec3.h"
#include "engine/maths/Vec4.h"

// Formulas for gameplay code, in addition to those of the engine's vectors and Scalar.h.
namespace Tessarin::MathUtils {

inline constexpr float kPercentageToRatio = 0.01f;
inline constexpr float kRatioToPercentage = 100;

constexpr float RatioToPercentage(float ratio) { return ratio * kRatioToPercentage; }
constexpr float Square(float value) { return value * value; }

// ---- Coordinates. The ground has the axes x and z; X0Y converts a point on it to the world.
constexpr Vec3 WithX(Vec3 v, float x) { return {x, v.y, v.z}; }
constexpr Vec3 WithY(Vec3 v, float y) { return {v.x, y, v.z}; }
constexpr Vec3 WithZ(Vec3 v, float z) { return {v.x, v.y, z}; }
constexpr Vec4 WithW(Vec4 v, float w) { return {v.x, v.y, v.z, w}; }
constexpr Vec2 XY(Vec3 v) { return {v.x, v.y}; }
constexpr Vec2 XZ(Vec3 v) { return {v.x, v.z}; }
constexpr Vec2 YZ(Vec3 v) { return {v.y, v.z}; }
constexpr Vec3 XY0(Vec2 v) { return {v.x, v.y, 0}; }
constexpr Vec3 X0Y(Vec2 v) { return {v.x, 0, v.y}; }
constexpr Vec3 X0Z(Vec3 v) { return {v.x, 0, v.z}; }
constexpr Vec3 XYZ(Vec2 v, float z) { return {v.x, v.y, z}; }

// ---- Limits. `min` may be greater than `max`, which std::clamp doesn't allow. Values below `min` become
// `min`.
template <class T>
constexpr T ClampMin(T value, std::type_identity_t<T> min) {
  return value < min ? min : value;
}
template <class T>
constexpr T ClampMax(T value, std::type_identity_t<T> max) {
  return value > max ? max : value;
}
template <class T>
constexpr T Clamp(T value, std::type_identity_t<T> min, std::type_identity_t<T> max) {
  return value < min ? min : ClampMax(value, max);
}
constexpr Vec3 Clamped(Vec3 v, Vec3 min, Vec3 max) {
  return {Clamp(v.x, min.x, max.x), Clamp(v.y, min.y, max.y), Clamp(v.z, min.z, max.z)};
}
// The range is [min, max).
template <class T>
constexpr bool IsWithin(T value, std::type_identity_t<T> min, std::type_identity_t<T> max) {
  return min <= value && value < max;
}

// ---- Places and directions.
constexpr Vec2 Midpoint(Vec2 a, Vec2 b) { return (a + b) * 0.5f; }

inline Vec3 MoveTowards(Vec3 v, Vec3 target, float maxDistanceDelta) {
  return moveTowards(v, target, maxDistanceDelta);
}

// Returns degrees in [0, 360): 0 when `to` is to the right of `from`, 90 when it is above.
inline float CartesianAngle(Vec2 from, Vec2 to) {
  const float angle = toDegrees(std::atan2(to.y - from.y, to.x - from.x));
  return angle < 0 ? angle + 360 : angle;
}

// Whether b is to the left when looking along a.
constexpr bool IsLeft(Vec2 a, Vec2 b) { return a.y * b.x - a.x * b.y < 0; }

// Rounds down. Returns -1 for 0.
constexpr std::int32_t IntegerLog2(std::uint32_t number) {
  return static_cast<std::int32_t>(std::bit_width(number)) - 1;
}

}  // namespace Tessarin::MathUtils
