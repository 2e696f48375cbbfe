#pragma once
#include "framework/Logger/LogSink.h"

namespace Aldoran::Sound {

// The log of sound.
inline Aldoran::Logger::LogSink Logger;

}  // namespace Aldoran::Sound
