#pragma once
#include "engine/maths/Vectors.h"

namespace engine {

// A point or direction in the world, which is left-handed: x right, y up, z forward.
struct Vec3 {
  float x = 0, y = 0, z = 0;

  static const Vec3 right, up, forward;

  constexpr float squaredLength() const { return x * x + y * y + z * z; }
  float length() const { return std::sqrt(squaredLength()); }
  // The same direction with length 1; zero for a length up to 1e-5.
  Vec3 normalized() const { return length() > 1e-5f ? *this / length() : Vec3{}; }

  friend constexpr Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend constexpr Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend constexpr Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
  friend constexpr Vec3 operator*(Vec3 a, float factor) { return {a.x * factor, a.y * factor, a.z * factor}; }
  friend constexpr Vec3 operator/(Vec3 a, float divisor) {
    return {a.x / divisor, a.y / divisor, a.z / divisor};
  }
  constexpr Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  constexpr Vec3& operator-=(Vec3 b) { return *this = *this - b; }
  constexpr Vec3& operator*=(float factor) { return *this = *this * factor; }
  friend constexpr bool operator==(Vec3 a, Vec3 b) { return (a - b).squaredLength() < equalityTolerance; }
};

inline constexpr Vec3 Vec3::right{1, 0, 0};
inline constexpr Vec3 Vec3::up{0, 1, 0};
inline constexpr Vec3 Vec3::forward{0, 0, 1};

constexpr float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// Perpendicular to both: cross(forward, right) is up.
constexpr Vec3 cross(Vec3 a, Vec3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
// Each coordinate by its own factor.
constexpr Vec3 scaled(Vec3 a, Vec3 factors) { return {a.x * factors.x, a.y * factors.y, a.z * factors.z}; }

// What is left of the vector without its part along the normal, which may have any length.
Vec3 projectOnPlane(Vec3 vector, Vec3 normal);

// In degrees, from -180 to 180: positive when turning about the axis by it leads from the one to the other.
float signedAngle(Vec3 from, Vec3 to, Vec3 axis);

// The unit vector turned towards the other one by at most so many degrees, landing exactly on it. From one
// direction to its opposite the way leads about the vertical axis. Towards a zero vector it stays.
Vec3 turnTowards(Vec3 direction, Vec3 goal, float degrees);

// See smoothDamp in Scalar.h.
Vec3 smoothDamp(Vec3 position, Vec3 goal, Vec3& velocity, float smoothingTime, float step);

}  // namespace engine
