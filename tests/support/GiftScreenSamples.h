#pragma once
#include "support/ScreenSamples.h"

namespace Tessarin {

// Of the screens that bring a player back: tasks, messages, news and calendars.
std::vector<ScreenSample> GetGiftScreenSamples();

}  // namespace Tessarin
