/*
 * Converts, wraps and eases single numbers, and settles NaN, zero lengths and zero distances
 * before the arithmetic that couldn't handle them.
 */
#include "engine/maths/Scalar.h"

namespace engine {

std::int32_t toInt(double value) {
  using Int = std::numeric_limits<std::int32_t>;
  if (std::isnan(value)) return 0;
  if (value <= Int::min() || value == std::numeric_limits<double>::infinity()) return Int::min();
  if (value >= Int::max()) return Int::max();
  return static_cast<std::int32_t>(value);
}

std::int32_t roundToInt(double value) { return toInt(std::nearbyint(value)); }

float moveTowards(float value, float goal, float distance) {
  const float way = goal - value;
  // Without the test for 0, a negative distance would push a value off the goal it already stands
  // on.
  if (way == 0 || std::abs(way) <= distance) return goal;
  return way > 0 ? value + distance : value - distance;
}

float repeat(float value, float length) {
  if (length == 0) return 0;
  // fmod keeps the sign of the value: -1 with a length of 3 gives -1, which becomes 2.
  float rest = std::fmod(value, length);
  if (rest < 0) rest += length;
  return rest < length ? rest : 0;  // a tiny negative value rounds up to the length
}

float pingPong(float value, float length) { return length - std::abs(repeat(value, 2 * length) - length); }

float smoothDamp(float value, float goal, float& velocity, float smoothingTime, float step) {
  // Rounding would stop the spring just before a goal that is far from 0, with a rest of its speed, for ever.
  const float nothing = 1e-5f * std::max(1.0f, std::abs(goal));
  if (smoothingTime > 0) {
    // These lines solve the spring's equation exactly for the whole step, so a long step stays
    // stable.
    const float frequency = 2 / smoothingTime;
    const float decay = std::exp(-frequency * step);
    const float way = value - goal;
    const float push = velocity + frequency * way;
    velocity = (velocity - frequency * push * step) * decay;
    value = goal + (way + push * step) * decay;
    if (std::abs(value - goal) > nothing || std::abs(velocity * smoothingTime) > nothing) return value;
  }
  velocity = 0;
  return goal;
}

bool nearlyEqual(float a, float b) {
  // Near 0 the relative limit shrinks to 0; the fixed one lets 0 equal 0 in spite of the strict
  // comparison.
  return std::abs(a - b) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * epsilon);
}

}  // namespace engine
