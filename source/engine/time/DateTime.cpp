/*
 * Turns tick counts into calendar dates and back, moves them between UTC and local time, and
 * writes and reads ISO 8601. calendarDay and midnight are the two ways across: they shift whole
 * days between year 1, where ticks begin, and 1970, where std::chrono's days begin. Results pass
 * through the constructor, which throws when they are out of range; shifted clamps them first, and
 * parseIso turns the error into nullopt.
 */
#include "engine/time/DateTime.h"

#include <fmt/format.h>

#include <chrono>

#include "engine/time/TimeZone.h"

namespace engine {

namespace {

using std::chrono::days, std::chrono::sys_days, std::chrono::year_month_day;

const std::int64_t epochDay = DateTime::unixEpoch.ticks() / Duration::ticksPerDay;

// Ticks are never negative, so the division rounds down to the day. Days before 1970 come out
// negative: 31 December 1969 is 719,161 - 719,162 = -1.
year_month_day calendarDay(DateTime date) {
  return sys_days(days(date.ticks() / Duration::ticksPerDay - epochDay));
}

// Throws when there is no such day: 30 February, year 0, year 10000.
DateTime midnight(year_month_day day) {
  const auto year = static_cast<int>(day.year());
  if (!day.ok() || year < 1 || year > 9999) throw ArgumentError("there is no such date");
  return DateTime((sys_days(day).time_since_epoch().count() + epochDay) * Duration::ticksPerDay);
}

year_month_day makeDay(int year, int month, int day) {
  return {std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
          std::chrono::day(static_cast<unsigned>(day))};
}

// Reads a text from the front.
struct Cursor {
  std::string_view rest;

  // Removes one character if it is among the choices. Otherwise the rest stays as it was, so
  // callers can use it to test for optional parts.
  bool take(std::string_view choices) {
    if (rest.empty() || choices.find(rest.front()) == std::string_view::npos) return false;
    rest.remove_prefix(1);
    return true;
  }

  // A number of exactly so many digits.
  bool number(std::size_t digits, int& value) {
    // On failure the rest is unchanged, but value may already be overwritten.
    if (rest.size() < digits) return false;
    value = 0;
    for (const char c : rest.substr(0, digits)) {
      if (c < '0' || c > '9') return false;
      value = value * 10 + (c - '0');
    }
    rest.remove_prefix(digits);
    return true;
  }

  // Ticks of a second from its decimal digits; those after the seventh are dropped.
  bool fraction(std::int64_t& ticks) {
    std::int64_t worth = Duration::ticksPerSecond;
    int digit = 0;
    if (!number(1, digit)) return false;
    // "25" gives 2 * 1,000,000 + 5 * 100,000 = 2,500,000 ticks. After the seventh digit worth is
    // 0, so further digits are read but add nothing. The sum is added to ticks, which must start
    // at 0.
    do ticks += (worth /= 10) * digit;
    while (number(1, digit));
    return true;
  }
};

}  // namespace

void DateTime::throwOutOfRange() { throw ArgumentError("a date has to lie between the years 1 and 9999"); }

DateTime DateTime::utc(int year, int month, int day, int hour, int minute, int second) {
  if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59)
    throw ArgumentError("there is no such time of day");
  const std::int64_t seconds = (hour * 60 + minute) * 60 + second;
  return DateTime(midnight(makeDay(year, month, day)).ticks() + seconds * Duration::ticksPerSecond,
                  DateKind::Utc);
}

DateTime DateTime::local(int year, int month, int day, int hour, int minute, int second) {
  // Only the checks and the arithmetic of utc() are used; the clock reading isn't converted.
  return utc(year, month, day, hour, minute, second).withKind(DateKind::Local);
}

DateTime DateTime::fromUnixSeconds(double seconds) {
  return unixEpoch + Duration::fromSeconds(std::round(seconds * 1'000) / 1'000);
}

double DateTime::toUnixSeconds() const { return (toUtc() - unixEpoch).totalSeconds(); }

int DateTime::year() const { return static_cast<int>(calendarDay(*this).year()); }
int DateTime::month() const { return static_cast<int>(static_cast<unsigned>(calendarDay(*this).month())); }
int DateTime::day() const { return static_cast<int>(static_cast<unsigned>(calendarDay(*this).day())); }
// The time of day is cut off by days(): 1 February, 18:00, is 31 whole days after 1 January, so
// day 32.
int DateTime::dayOfYear() const { return (*this - midnight(makeDay(year(), 1, 1))).days() + 1; }
int DateTime::dayOfWeek() const {  // year 1 began with a Monday
  // Day 0 has to give 1, hence the + 1. For 1970-01-01 it is 719,163 % 7 = 4, a Thursday.
  return static_cast<int>((ticks_ / Duration::ticksPerDay + 1) % 7);
}

DateTime DateTime::shifted(Duration offset, DateKind kind) const {
  // Clamping comes before the constructor, which would throw: near either end of the range a
  // conversion may step over it by some hours.
  return DateTime(std::clamp<std::int64_t>(ticks_ + offset.ticks(), 0, maximumTicks), kind);
}

DateTime DateTime::toUtc() const {
  // The offset says how far local time is ahead, so it is subtracted here: 12:00 at +01:00 is
  // 11:00 UTC.
  return kind_ == DateKind::Utc ? *this : shifted(-utcOffset(*this), DateKind::Utc);
}

DateTime DateTime::toLocal() const {
  return kind_ == DateKind::Utc ? shifted(utcOffset(*this), DateKind::Local) : withKind(DateKind::Local);
}

DateTime DateTime::addMonths(int months) const {
  constexpr int most = 12 * 9999;  // beyond it the calendar's own years would wrap around
  if (months < -most || months > most) throwOutOfRange();
  const year_month_day today = calendarDay(*this);
  const std::chrono::year_month month =
      std::chrono::year_month(today.year(), today.month()) + std::chrono::months(months);
  const year_month_day lastDay = month / std::chrono::last;
  // 31 January 2024 plus 1 month takes the smaller of 31 and 29, so 29 February. Without this
  // midnight would throw for a day that doesn't exist.
  const year_month_day sameDay = month / std::min(today.day(), lastDay.day());
  // midnight has neither time nor kind, so both are put back. It also refuses a year outside 1 to
  // 9999.
  return (midnight(sameDay) + timeOfDay()).withKind(kind_);
}

// The clamp keeps the multiplication from overflowing. It hides no error, since 9999 years from
// any date leave the range and throw.
DateTime DateTime::addYears(int years) const { return addMonths(std::clamp(years, -9999, 9999) * 12); }

DateTime operator+(DateTime date, Duration length) {
  // Adding as durations catches an overflow of 64 bits before the constructor checks the range.
  return DateTime((Duration(date.ticks_) + length).ticks(), date.kind_);
}

std::string DateTime::toIso() const {
  std::string text = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}.{:07}", year(), month(), day(), hour(),
                                 minute(), second(), ticks_ % Duration::ticksPerSecond);
  if (kind_ == DateKind::Utc) return text + 'Z';
  if (kind_ == DateKind::Unspecified) return text;
  const Duration offset = utcOffset(*this);
  // The sign comes from the whole offset, because its hours may be 0: -00:30 has hours 0 and
  // minutes -30.
  return text + fmt::format("{}{:02}:{:02}", offset < Duration() ? '-' : '+', std::abs(offset.hours()),
                            std::abs(offset.minutes()));
}

std::optional<DateTime> DateTime::parseIso(std::string_view text) {
  Cursor cursor{text};
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
  std::int64_t fraction = 0;
  if (!cursor.number(4, year) || !cursor.take("-") || !cursor.number(2, month) || !cursor.take("-") ||
      !cursor.number(2, day))
    return {};
  const bool hasTime = cursor.take("Tt ");
  if (hasTime) {
    if (!cursor.number(2, hour) || !cursor.take(":") || !cursor.number(2, minute)) return {};
    if (cursor.take(":") && !cursor.number(2, second)) return {};
    if (cursor.take(".,") && !cursor.fraction(fraction)) return {};
  }

  auto kind = DateKind::Unspecified;
  int offsetHours = 0, offsetMinutes = 0;
  if (hasTime && cursor.take("Zz")) {
    kind = DateKind::Utc;
  } else if (hasTime && !cursor.rest.empty()) {
    // Looked at before take removes the sign, which must later apply to hours and minutes alike:
    // "-03:30" is -3 hours and -30 minutes.
    const bool behind = cursor.rest.front() == '-';
    if (!cursor.take("+-") || !cursor.number(2, offsetHours) || offsetHours > 14) return {};
    // The colon may be missing, as in "+0200", and so may the minutes, as in "+02"; a colon
    // without minutes is refused.
    if (cursor.take(":") || !cursor.rest.empty())
      if (!cursor.number(2, offsetMinutes) || offsetMinutes > 59) return {};
    kind = DateKind::Local;
    if (behind) offsetHours = -offsetHours, offsetMinutes = -offsetMinutes;
  }
  if (!cursor.rest.empty()) return {};

  try {
    // The reading is first taken as UTC, and the offset is subtracted below: 12:30 at +02:00 is
    // 10:30 UTC, which toLocal then converts. Leaving the range on the way also ends in nullopt.
    const DateTime date = utc(year, month, day, hour, minute, second) + Duration(fraction);
    if (kind != DateKind::Local) return date.withKind(kind);
    const std::int64_t offset =
        offsetHours * Duration::ticksPerHour + offsetMinutes * Duration::ticksPerMinute;
    return (date - Duration(offset)).toLocal();
  } catch (const ArgumentError&) {  // 30 February, 25 o'clock
    return {};
  }
}

}  // namespace engine
