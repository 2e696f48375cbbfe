#include "Data/Rules/SkipCost.h"

#include "engine/device/Clock.h"

namespace Tessarin {

float CalculateSkipCost(float timeRemaining, const ActionParameters& actionParameters) {
  const float price = actionParameters.skipRatio * static_cast<float>(actionParameters.skipCost);
  return std::ceil(price * (timeRemaining / static_cast<float>(actionParameters.skipTime)));
}

float CalculateSkipCostUntil(double endDate, const ActionParameters& actionParameters) {
  return CalculateSkipCost(static_cast<float>(endDate - Clock::utcNow().toUnixSeconds()), actionParameters);
}

}  // namespace Tessarin
