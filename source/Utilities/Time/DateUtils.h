#pragma once
#include "engine/device/Clock.h"

// The device's time in Unix seconds, which the player can change. DateTime has its own conversions; see
// engine/time/DateTime.h.
namespace Tessarin::DateUtils {

inline double NowInSeconds() { return Clock::utcNow().toUnixSeconds(); }
inline double SecondsUntil(double unixTimestamp) { return std::max(unixTimestamp - NowInSeconds(), 0.0); }

}  // namespace Tessarin::DateUtils
