/*
 * Prices the rest of an action in proportion to its remaining time.
 */
#include "Data/Rules/SkipCost.h"

#include "Data/Models/ActionQueues.h"

namespace Tessarin {

float CalculateSkipCost(float timeRemaining, const ActionParameters& actionParameters) {
  // With ratio 0.5, cost 10 and skipTime 60, 90 seconds cost 5 * 1.5 = 7.5, rounded up to 8.
  const float price = actionParameters.skipRatio * static_cast<float>(actionParameters.skipCost);
  return std::ceil(price * (timeRemaining / static_cast<float>(actionParameters.skipTime)));
}

float CalculateSkipCost(const ActionInstance& action, double now, const ActionParameters& actionParameters) {
  // Subtract before narrowing: a float can't hold Unix time to the second.
  return CalculateSkipCost(static_cast<float>(action.computedEndDate - now), actionParameters);
}

}  // namespace Tessarin
