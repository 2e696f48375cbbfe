#pragma once
#include "engine/time/DateTime.h"

namespace engine {

// Returns how far local time is ahead of UTC at a moment, including summer time. The time zone is the
// system's.
Duration utcOffset(DateTime moment);

// Sets another time zone, for tests. The text is one that the variable TZ takes: "UTC0",
// "CET-1CEST,M3.5.0,M10.5.0/3". An empty text restores the system's zone.
void setLocalTimeZone(const std::string& zone);

}  // namespace engine
