#pragma once
#include "GameData/GameConstants.h"

namespace Tessarin {

// The price of skipping the rest of a timed action, in seconds or until its end in Unix seconds by the device's
// clock. It is 0 or negative when the action is over.
float CalculateSkipCost(float timeRemaining, const ActionParameters& actionParameters);
float CalculateSkipCostUntil(double endDate, const ActionParameters& actionParameters);

}  // namespace Tessarin
