#pragma once
#include "engine/time/Duration.h"

namespace engine {

// The clock from which a date was read. Conversions treat a date without a kind as local.
enum class DateKind : std::uint8_t { Unspecified, Utc, Local };

// A date and time of day from year 1 to 9999, in ticks of 100 nanoseconds since 0001-01-01 00:00.
//
//   DateTime launch = DateTime::utc(2024, 3, 1, 12, 30);
//   DateTime nextDay = launch.date() + Duration::fromDays(1);
//
// Comparing and subtracting use only the clock reading, not the kind, so convert with toUtc() or toLocal()
// first. A date out of range throws ArgumentError. The present time comes from engine/device/Clock.h.
class DateTime {
 public:
  static const DateTime unixEpoch;  // 1970-01-01 00:00 UTC.

  constexpr DateTime() = default;  // The earliest date.
  constexpr explicit DateTime(std::int64_t ticks, DateKind kind = DateKind::Unspecified)
      : ticks_(ticks), kind_(kind) {
    if (ticks < 0 || ticks > maximumTicks) throwOutOfRange();
  }
  static DateTime utc(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static DateTime local(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  // Converts Unix time: seconds since 1970-01-01 00:00 UTC. Reading rounds to the millisecond, because a
  // double is not precise enough for ticks. Writing converts a local date to UTC.
  static DateTime fromUnixSeconds(double seconds);
  double toUnixSeconds() const;

  // The round-trip form of ISO 8601: "2024-03-01T12:30:00.0000000Z", a local date with its offset ("+01:00")
  // in place of the Z, one without kind with neither. Reading also takes a date alone, a blank for the T, and
  // any number of fraction digits; a time with an offset becomes the same moment in local time.
  std::string toIso() const;
  [[nodiscard]] static std::optional<DateTime> parseIso(std::string_view text);

  constexpr std::int64_t ticks() const { return ticks_; }
  constexpr DateKind kind() const { return kind_; }
  int year() const;
  int month() const;      // 1 to 12.
  int day() const;        // 1 to 31.
  int dayOfYear() const;  // 1 to 366.
  int dayOfWeek() const;  // 0 is Sunday.
  int hour() const { return timeOfDay().hours(); }
  int minute() const { return timeOfDay().minutes(); }
  int second() const { return timeOfDay().seconds(); }
  DateTime date() const { return DateTime(ticks_ - timeOfDay().ticks(), kind_); }  // Midnight of that day.
  constexpr Duration timeOfDay() const { return Duration(ticks_ % Duration::ticksPerDay); }

  // Converted by the device's time zone (engine/time/TimeZone.h); what leaves the range stays at its end.
  DateTime toUtc() const;
  DateTime toLocal() const;
  // Keeps the clock reading and changes only the kind.
  DateTime withKind(DateKind kind) const { return DateTime(ticks_, kind); }

  DateTime addDays(double days) const { return *this + Duration::fromDays(days); }
  DateTime addMonths(int months) const;  // 31 January plus 1 month is the last day of February.
  DateTime addYears(int years) const;
  friend DateTime operator+(DateTime date, Duration length);
  friend DateTime operator-(DateTime date, Duration length) { return date + -length; }
  friend constexpr Duration operator-(DateTime a, DateTime b) { return Duration(a.ticks_ - b.ticks_); }
  friend constexpr bool operator==(DateTime a, DateTime b) { return a.ticks_ == b.ticks_; }
  friend constexpr auto operator<=>(DateTime a, DateTime b) { return a.ticks_ <=> b.ticks_; }

 private:
  // The end of year 9999.
  static constexpr std::int64_t maximumTicks = 3'652'059 * Duration::ticksPerDay - 1;
  [[noreturn]] static void throwOutOfRange();
  DateTime shifted(Duration offset, DateKind kind) const;

  std::int64_t ticks_ = 0;
  DateKind kind_ = DateKind::Unspecified;
};

inline constexpr DateTime DateTime::unixEpoch{719'162 * Duration::ticksPerDay, DateKind::Utc};

}  // namespace engine
