#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/WelcomeBackCalendars.h"

// The days of a welcome-back calendar. They are UTC days; times are the backend's, in Unix seconds.
namespace Tessarin::WelcomeBackUtils {

double GetMidnight(double time);  // The start of that day.
double GetNextMidnight(double time);
double GetMidnightAfterLastClaim(const WelcomeBackServerData& state);  // 0 without any.

// Whether the last claim was before today. True when nothing is claimed yet.
bool IsLastClaimBeforeToday(const WelcomeBackServerData& state, double now);

// How many days the player can have claimed by the calendar's end: each day that he misses costs one, unless the
// calendar allows that. `nextMidnight` is the one after his last claim.
std::int32_t GetLastMissedDay(const WelcomeBackCalendar& calendar, const WelcomeBackServerData& state,
                              double currentTime, double nextMidnight);
bool AreAllDaysClaimed(const WelcomeBackCalendar& calendar, const WelcomeBackServerData& state,
                       double currentTime);
bool IsExpired(const WelcomeBackCalendar& calendar, const WelcomeBackServerData& state, double currentTime);

}  // namespace Tessarin::WelcomeBackUtils
