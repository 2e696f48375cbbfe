#pragma once
#include "framework/Logger/LogSink.h"

namespace Aldoran::Time {

// The log of the clocks.
inline Aldoran::Logger::LogSink Logger;

}  // namespace Aldoran::Time
