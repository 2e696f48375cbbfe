#pragma once
#include "GameData/GameConstants.h"

namespace Tessarin {

struct ActionInstance;

// The price of skipping the rest of a timed action: of so many seconds, or from now until its end. The backend charges by
// its own clock, so now is its time in Unix seconds. It is 0 or negative when the action is over.
float CalculateSkipCost(float timeRemaining, const ActionParameters& actionParameters);
float CalculateSkipCost(const ActionInstance& action, double now, const ActionParameters& actionParameters);

}  // namespace Tessarin
