#pragma once

namespace engine {

// A length of time in ticks of 100 nanoseconds, about 29,000 years to either side. It may be negative; then
// all its parts are negative or 0. A result out of range throws ArgumentError.
class Duration {
 public:
  static constexpr std::int64_t ticksPerMillisecond = 10'000;
  static constexpr std::int64_t ticksPerSecond = 1'000 * ticksPerMillisecond;
  static constexpr std::int64_t ticksPerMinute = 60 * ticksPerSecond;
  static constexpr std::int64_t ticksPerHour = 60 * ticksPerMinute;
  static constexpr std::int64_t ticksPerDay = 24 * ticksPerHour;

  constexpr Duration() = default;
  constexpr explicit Duration(std::int64_t ticks) : ticks_(ticks) {}
  static Duration fromSeconds(double seconds);  // To the nearest tick.
  static Duration fromMinutes(double minutes) { return fromSeconds(minutes * 60); }
  static Duration fromHours(double hours) { return fromSeconds(hours * 3'600); }
  static Duration fromDays(double days) { return fromSeconds(days * 86'400); }

  constexpr std::int64_t ticks() const { return ticks_; }
  constexpr double totalSeconds() const { return static_cast<double>(ticks_) / ticksPerSecond; }

  // The parts of a text such as "2 days, 3:04:05.006".
  constexpr int days() const { return static_cast<int>(ticks_ / ticksPerDay); }
  constexpr int hours() const { return static_cast<int>(ticks_ / ticksPerHour % 24); }
  constexpr int minutes() const { return static_cast<int>(ticks_ / ticksPerMinute % 60); }
  constexpr int seconds() const { return static_cast<int>(ticks_ / ticksPerSecond % 60); }
  constexpr int milliseconds() const { return static_cast<int>(ticks_ / ticksPerMillisecond % 1'000); }

  friend constexpr auto operator<=>(Duration, Duration) = default;
  friend Duration operator+(Duration a, Duration b);
  friend Duration operator-(Duration a, Duration b);
  Duration operator-() const { return Duration() - *this; }

 private:
  std::int64_t ticks_ = 0;
};

}  // namespace engine
