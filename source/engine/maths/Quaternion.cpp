/*
 * Builds, combines and applies rotations stored as quaternions of length 1. Angles come in and go
 * out in degrees, while the trigonometry works on radians and on half the angle. A quaternion and
 * its negative are the same rotation, which angleBetween() and slerp() allow for.
 */
#include "engine/maths/Quaternion.h"

namespace engine {

namespace {

// Returns the rotation that turns right, up and forward to these three perpendicular unit vectors. The
// largest of the four members is computed from its square, and the others from it, so that nothing is divided
// by a number near 0.
Quaternion fromAxes(Vec3 right, Vec3 up, Vec3 forward) {
  // Each sum is four times the square of its member, minus 1. No rotation gives w = 3, so `twice`
  // is 2 and the member is 1. The squares add up to 1, so the largest member is at least 0.5 and
  // `twice` at least 1.
  const float x = right.x - up.y - forward.z;
  const float y = up.y - right.x - forward.z;
  const float z = forward.z - right.x - up.y;
  const float w = right.x + up.y + forward.z;
  const float largest = std::max({x, y, z, w});
  const float twice = std::sqrt(1 + largest);
  const float half = 0.5f / twice;
  if (largest == w) {
    return {(up.z - forward.y) * half, (forward.x - right.z) * half, (right.y - up.x) * half, twice / 2};
  }
  if (largest == x) {
    return {twice / 2, (right.y + up.x) * half, (forward.x + right.z) * half, (up.z - forward.y) * half};
  }
  if (largest == y) {
    return {(right.y + up.x) * half, twice / 2, (up.z + forward.y) * half, (forward.x - right.z) * half};
  }
  return {(forward.x + right.z) * half, (up.z + forward.y) * half, twice / 2, (right.y - up.x) * half};
}

}  // namespace

Quaternion Quaternion::about(Vec3 axis, float degrees) {
  const Vec3 unit = axis.normalized();
  if (unit == Vec3{}) return {};
  const float half = toRadians(degrees) / 2;
  const float sine = std::sin(half);
  // 90 degrees about up gives y and w of about 0.707, the sine and cosine of 45 degrees.
  return {unit.x * sine, unit.y * sine, unit.z * sine, std::cos(half)};
}

Quaternion Quaternion::fromEuler(Vec3 degrees) {
  return about(Vec3::up, degrees.y) * about(Vec3::right, degrees.x) * about(Vec3::forward, degrees.z);
}

Quaternion Quaternion::lookAlong(Vec3 direction, Vec3 up) {
  const Vec3 forward = direction.normalized();
  if (forward == Vec3{}) return {};
  Vec3 right = cross(up.normalized(), forward).normalized();
  // The cross product is zero when `up` is zero or parallel to the direction. The world's up is
  // tried next; when looking straight up or down that fails too, and the world's right is used.
  if (right == Vec3{}) right = cross(Vec3::up, forward).normalized();
  if (right == Vec3{}) right = Vec3::right;
  return fromAxes(right, cross(forward, right), forward).normalized();
}

Vec3 Quaternion::eulerAngles() const {
  const Vec3 right = *this * Vec3::right;
  const Vec3 up = *this * Vec3::up;
  const Vec3 forward = *this * Vec3::forward;
  const float level = std::sqrt(right.y * right.y + up.y * up.y);  // the cosine of x
  Vec3 radians{std::atan2(-forward.y, level), 0, 0};
  if (level > 1e-6f) {
    // Both arguments contain the cosine of x as a factor, which cancels out as long as it isn't
    // near 0.
    radians.y = std::atan2(forward.x, forward.z);
    radians.z = std::atan2(right.y, up.y);
  } else {  // straight up or down, y and z turn about the same axis
    // z stays 0, and y takes the whole turn.
    radians.y = std::atan2(-right.z, right.x);
  }
  const auto turn = [](float angle) { return repeat(toDegrees(angle), 360); };
  return {turn(radians.x), turn(radians.y), turn(radians.z)};
}

Quaternion Quaternion::normalized() const {
  const float length = std::sqrt(dot(*this, *this));
  return length > 1e-5f ? Quaternion{x / length, y / length, z / length, w / length} : Quaternion{};
}

Quaternion operator*(Quaternion a, Quaternion b) {
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
          a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vec3 operator*(Quaternion rotation, Vec3 vector) {
  const Vec3 axis{rotation.x, rotation.y, rotation.z};
  // Holds only for length 1. Turning forward by 90 degrees about up makes `side` (1.41, 0, 0); the
  // sum is then (0, 0, 1) + (1, 0, 0) + (0, 0, -1), which is right.
  const Vec3 side = cross(axis, vector) * 2;
  return vector + side * rotation.w + cross(axis, side);
}

float angleBetween(Quaternion a, Quaternion b) {
  const float cosine = std::abs(dot(a, b));
  // Near 1 the arc cosine is mostly rounding error, and above 1 it would be NaN.
  return cosine > 0.999999f ? 0 : toDegrees(2 * std::acos(cosine));
}

Quaternion slerp(Quaternion from, Quaternion to, float fraction) {
  if (fraction <= 0) return from;
  if (fraction >= 1) return to;
  const float cosine = dot(from, to);
  float fromShare = 1 - fraction;
  float toShare = fraction;
  if (std::abs(cosine) <
      0.9995f) {  // closer together, the straight line is as good and the sines are lost in rounding
    const float angle = std::acos(std::abs(cosine));
    fromShare = std::sin(fromShare * angle) / std::sin(angle);
    toShare = std::sin(toShare * angle) / std::sin(angle);
  }
  // Flipping the sign keeps the rotation but takes the short way round.
  if (cosine < 0) toShare = -toShare;
  return Quaternion{from.x * fromShare + to.x * toShare, from.y * fromShare + to.y * toShare,
                    from.z * fromShare + to.z * toShare, from.w * fromShare + to.w * toShare}
      .normalized();
}

Quaternion turnTowards(Quaternion from, Quaternion goal, float degrees) {
  const float angle = angleBetween(from, goal);
  // For 10 degrees of a 30 degree gap the fraction is 1/3; for 45 it is 1.5, and slerp() returns
  // the goal. Equal rotations must not reach the division.
  return angle == 0 ? goal : slerp(from, goal, degrees / angle);
}

}  // namespace engine
