#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/WelcomeBackCalendars.h"

// The days of a welcome-back calendar. They are UTC days; times are Unix seconds of the backend's clock.
namespace Tessarin::WelcomeBackUtils {

double GetMidnight(double time);  // Returns the start of that day.
double GetNextMidnight(double time);
double GetMidnightAfterLastClaim(const WelcomeBackServerData& state);  // Returns 0 when nothing was claimed.

// Whether the last claim was before today. Also true when nothing was claimed yet.
bool IsLastClaimBeforeToday(const WelcomeBackServerData& state, double now);

// Returns how many days the player can have claimed at the calendar's end: each missed day reduces that by
// one, unless the calendar allows missed days. `nextMidnight` is the first midnight after his last claim.
std::int32_t GetLastMissedDay(const WelcomeBackCalendar& calendar, const WelcomeBackServerData& state,
                              double currentTime, double nextMidnight);
bool AreAllDaysClaimed(const WelcomeBackCalendar& calendar, const WelcomeBackServerData& state,
                       double currentTime);
bool IsExpired(const WelcomeBackCalendar& calendar, const WelcomeBackServerData& state, double currentTime);

}  // namespace Tessarin::WelcomeBackUtils
