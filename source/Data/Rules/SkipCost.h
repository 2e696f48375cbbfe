#pragma once
#include "GameData/GameConstants.h"

namespace Tessarin {

struct ActionInstance;

// The price of skipping the rest of a timed action: of so many seconds, or until its end by the device's
// clock. It is 0 or negative when the action is over.
float CalculateSkipCost(float timeRemaining, const ActionParameters& actionParameters);
float CalculateSkipCost(const ActionInstance& action, const ActionParameters& actionParameters);

}  // namespace Tessarin
