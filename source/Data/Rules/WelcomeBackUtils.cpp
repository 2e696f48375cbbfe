/*
 * Works out which days of a calendar are claimed, missed or still open, from the stored claims and
 * the current time. Times are first rounded to midnights, so that differences between them are
 * whole days.
 */
#include "Data/Rules/WelcomeBackUtils.h"

#include "Utilities/Constants/Time.h"
#include "engine/maths/Scalar.h"

namespace Tessarin::WelcomeBackUtils {
namespace {

constexpr double kDay = Constants::Time::kSecondsInDay;

double GetEndOfFirstDay(const WelcomeBackServerData& state) {
  return GetNextMidnight(static_cast<double>(state.currentCalendarTimestamp));
}

std::int32_t CountClaimedDays(const WelcomeBackServerData& state) {
  return static_cast<std::int32_t>(state.claimedDays.size());
}

}  // namespace

// With days of 86400 seconds, 200000 becomes 172800. A time exactly at midnight stays as it is.
double GetMidnight(double time) { return time - std::fmod(time, kDay); }

double GetNextMidnight(double time) { return GetMidnight(time) + kDay; }

double GetMidnightAfterLastClaim(const WelcomeBackServerData& state) {
  // Claims are keyed by a count from "0", so the latest of three is "2". Without claims, "-1"
  // finds nothing.
  const WelcomeBackDay* last = state.claimedDays.find(std::to_string(CountClaimedDays(state) - 1));
  return last ? GetNextMidnight(static_cast<double>(last->claimedTimestamp)) : 0;
}

bool IsLastClaimBeforeToday(const WelcomeBackServerData& state, double now) {
  return state.claimedDays.empty() ||
         static_cast<double>(std::prev(state.claimedDays.end())->value.claimedTimestamp) < GetMidnight(now);
}

std::int32_t GetLastMissedDay(const WelcomeBackCalendar& calendar, const WelcomeBackServerData& state,
                              double currentTime, double nextMidnight) {
  const auto length = static_cast<std::int32_t>(calendar.days.size());
  if (calendar.allowMissedDays) return length;
  const double endOfToday = GetNextMidnight(currentTime);
  const double elapsedDays = std::trunc((endOfToday - GetEndOfFirstDay(state)) / kDay);
  // Today's claim is already in the count of claimed days, so today must not be added again as an
  // open day.
  const int claimedToday = nextMidnight >= endOfToday ? 1 : 0;
  // On day 4 of 7 with two claims, none today, this gives 2 + (7 - 3 - 0) = 6. Claiming today
  // keeps it at 3 + (7 - 3 - 1) = 6.
  return toInt(CountClaimedDays(state) + std::max(length - elapsedDays - claimedToday, 0.0));
}

bool AreAllDaysClaimed(const WelcomeBackCalendar& calendar, const WelcomeBackServerData& state,
                       double currentTime) {
  return CountClaimedDays(state) ==
         GetLastMissedDay(calendar, state, currentTime, GetMidnightAfterLastClaim(state));
}

bool IsExpired(const WelcomeBackCalendar& calendar, const WelcomeBackServerData& state, double currentTime) {
  const double end = GetEndOfFirstDay(state) + static_cast<double>(calendar.days.size()) * kDay;
  return end < currentTime || AreAllDaysClaimed(calendar, state, currentTime);
}

}  // namespace Tessarin::WelcomeBackUtils
