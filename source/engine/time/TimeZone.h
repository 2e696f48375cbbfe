#pragma once
#include "engine/time/DateTime.h"

namespace engine {

// The device's time zone, as the system has it. How far local time is ahead of UTC at a moment, summer time
// included:
Duration utcOffset(DateTime moment);

// For tests. The text is one that the variable TZ takes: "UTC0", "CET-1CEST,M3.5.0,M10.5.0/3". Empty: the
// system's zone again.
void setLocalTimeZone(const std::string& zone);

}  // namespace engine
