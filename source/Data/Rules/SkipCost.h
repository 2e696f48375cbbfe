#pragma once
#include "GameData/GameConstants.h"

namespace Tessarin {

struct ActionInstance;

// Returns the price for skipping the remaining time of an action: for a number of seconds, or from now until
// its end. `now` must be the backend's time in Unix seconds, because the backend charges by its own clock.
// The price is 0 or negative when the action has ended.
float CalculateSkipCost(float timeRemaining, const ActionParameters& actionParameters);
float CalculateSkipCost(const ActionInstance& action, double now, const ActionParameters& actionParameters);

}  // namespace Tessarin
