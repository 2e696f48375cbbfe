#include "Data/Rules/SkipCost.h"

#include "Data/Models/ActionQueues.h"
#include "engine/device/Clock.h"

namespace Tessarin {

float CalculateSkipCost(float timeRemaining, const ActionParameters& actionParameters) {
  const float price = actionParameters.skipRatio * static_cast<float>(actionParameters.skipCost);
  return std::ceil(price * (timeRemaining / static_cast<float>(actionParameters.skipTime)));
}

float CalculateSkipCost(const ActionInstance& action, const ActionParameters& actionParameters) {
  const double timeRemaining = action.computedEndDate - Clock::utcNow().toUnixSeconds();
  return CalculateSkipCost(static_cast<float>(timeRemaining), actionParameters);
}

}  // namespace Tessarin
