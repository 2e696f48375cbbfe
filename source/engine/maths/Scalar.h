#pragma once
#include <limits>

namespace engine {

// The smallest positive float: a squared length "below epsilon" is exactly 0.
inline constexpr float epsilon = std::numeric_limits<float>::denorm_min();

// Angles are in degrees everywhere, but for the standard library's functions.
constexpr float toRadians(float degrees) { return degrees * 0.017453292f; }
constexpr float toDegrees(float radians) { return radians * 57.29578f; }

// The one way from a floating-point number to an int: towards zero. A plain cast is undefined for what int
// can't hold. Here NaN gives 0 and what is too large or too small the nearest int, except that +infinity
// gives the lowest. For other rules: toInt(std::ceil(x)), toInt(std::round(x)), which rounds halves away from
// zero.
std::int32_t toInt(double value);
// To the nearest, halves to the even neighbour.
std::int32_t roundToInt(double value);

constexpr float clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }
constexpr float lerpUnclamped(float from, float to, float fraction) { return from + (to - from) * fraction; }
constexpr float lerp(float from, float to, float fraction) {
  return lerpUnclamped(from, to, clamp01(fraction));
}
// Which fraction of the way from `from` to `to` the value is, from 0 to 1; 0 when there is no way.
constexpr float inverseLerp(float from, float to, float value) {
  return from == to ? 0.0f : clamp01((value - from) / (to - from));
}

// Lands exactly on the goal once it is within reach. A negative distance moves away from it.
float moveTowards(float value, float goal, float distance);

// The value wrapped into [0, length); 0 when the length is 0.
float repeat(float value, float length);
// The value running to and fro between 0 and length.
float pingPong(float value, float length);

// One step of a critically damped spring towards the goal. `velocity` is its state: start with 0 and keep it
// from step to step. It follows a moving goal with the smoothing time as its delay (seconds, like the step),
// and lands exactly on one that rests.
float smoothDamp(float value, float goal, float& velocity, float smoothingTime, float step);

// Equal but for what rounding may have done to them.
bool nearlyEqual(float a, float b);

}  // namespace engine
