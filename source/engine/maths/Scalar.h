#pragma once
#include <limits>

namespace engine {

// The smallest positive float: a squared length "below epsilon" is exactly 0.
inline constexpr float epsilon = std::numeric_limits<float>::denorm_min();

// Angles are in degrees everywhere, but for the standard library's functions.
constexpr float toRadians(float degrees) { return degrees * 0.017453292f; }
constexpr float toDegrees(float radians) { return radians * 57.29578f; }

// Converts to an int by cutting off the fraction. Use it in place of a cast, which is undefined for numbers
// that an int can't hold. Here NaN gives 0, and numbers that are too large or too small give the nearest int,
// except that +infinity gives the lowest. To round in another way, write toInt(std::ceil(x)), or
// toInt(std::round(x)), which rounds halves away from zero.
std::int32_t toInt(double value);
// Rounds to the nearest integer, and halves to the even one.
std::int32_t roundToInt(double value);

constexpr float clamp01(float value) { return std::clamp(value, 0.0f, 1.0f); }
constexpr float lerpUnclamped(float from, float to, float fraction) { return from + (to - from) * fraction; }
constexpr float lerp(float from, float to, float fraction) {
  return lerpUnclamped(from, to, clamp01(fraction));
}
// Returns how far the value is on the way from `from` to `to`, from 0 to 1; 0 when both are equal.
constexpr float inverseLerp(float from, float to, float value) {
  return from == to ? 0.0f : clamp01((value - from) / (to - from));
}

// Moves by at most this distance, and lands exactly on the goal. A negative distance moves away from it.
float moveTowards(float value, float goal, float distance);

// Wraps the value into [0, length); 0 when the length is 0.
float repeat(float value, float length);
// Returns a number that runs back and forth between 0 and length as the value grows.
float pingPong(float value, float length);

// Takes one step of a critically damped spring towards the goal. `velocity` is the spring's state: start with
// 0 and keep it from step to step. The spring follows a moving goal with a delay of the smoothing time
// (seconds, like the step), and lands exactly on one that rests.
float smoothDamp(float value, float goal, float& velocity, float smoothingTime, float step);

// True when two numbers differ by no more than rounding errors.
bool nearlyEqual(float a, float b);

}  // namespace engine
