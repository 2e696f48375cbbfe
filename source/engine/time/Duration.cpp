/*
 * Makes lengths of time from seconds and adds and subtracts them, throwing where 64 bits can't
 * hold the ticks.
 */
#include "engine/time/Duration.h"

namespace engine {

namespace {

[[noreturn]] void throwOutOfRange() { throw ArgumentError("this length of time is out of range"); }

}  // namespace

Duration Duration::fromSeconds(double seconds) {
  const double ticks = std::round(seconds * ticksPerSecond);
  // Checked before the cast, whose result is undefined for a value out of range.
  if (!(std::abs(ticks) < 0x1p63)) throwOutOfRange();  // also refuses "not a number"
  return Duration(static_cast<std::int64_t>(ticks));
}

Duration operator+(Duration a, Duration b) {
  std::int64_t sum = 0;
  if (__builtin_add_overflow(a.ticks_, b.ticks_, &sum)) throwOutOfRange();
  return Duration(sum);
}

Duration operator-(Duration a, Duration b) {
  std::int64_t difference = 0;
  // Negation comes here as 0 minus the length, so the lowest count throws.
  if (__builtin_sub_overflow(a.ticks_, b.ticks_, &difference)) throwOutOfRange();
  return Duration(difference);
}

}  // namespace engine
