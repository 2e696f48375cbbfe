#pragma once
#include "engine/maths/Vectors.h"

namespace engine {

// A point or direction in the world, which is left-handed: x right, y up, z forward.
struct Vec3 {
  float x = 0, y = 0, z = 0;

  static const Vec3 right, up, forward;

  constexpr float squaredLength() const { return x * x + y * y + z * z; }
  float length() const { return std::sqrt(squaredLength()); }
  // Returns the same direction with length 1, or zero for a length up to 1e-5.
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
// Returns a vector perpendicular to both: cross(forward, right) is up.
constexpr Vec3 cross(Vec3 a, Vec3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
// Multiplies each coordinate with its own factor.
constexpr Vec3 scaled(Vec3 a, Vec3 factors) { return {a.x * factors.x, a.y * factors.y, a.z * factors.z}; }

// Removes the part of the vector that runs along the normal, which may have any length.
Vec3 projectOnPlane(Vec3 vector, Vec3 normal);

// Returns degrees from -180 to 180; positive when a positive turn about the axis leads from the first vector
// to the second.
float signedAngle(Vec3 from, Vec3 to, Vec3 axis);

// Turns a unit vector towards another one by at most this many degrees, and lands exactly on it. Between
// opposite directions it turns about the vertical axis. A zero goal changes nothing.
Vec3 turnTowards(Vec3 direction, Vec3 goal, float degrees);

// See smoothDamp in Scalar.h.
Vec3 smoothDamp(Vec3 position, Vec3 goal, Vec3& velocity, float smoothingTime, float step);

}  // namespace engine
