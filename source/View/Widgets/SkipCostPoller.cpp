#include "View/Widgets/SkipCostPoller.h"

#include "Data/Rules/SkipCost.h"

namespace Tessarin {

SkipCostPoller::SkipCostPoller(ActionInstance action, const DataModels::ActionParameters& actionParameters)
    : _action(std::move(action)), _actionParameters(&actionParameters), _currentCost(CalculateCost()) {}

float SkipCostPoller::CalculateCost() const {
  return std::max(CalculateSkipCost(_action, *_actionParameters), 0.0f);
}

void SkipCostPoller::Poll() {
  const float cost = CalculateCost();
  if (cost == _currentCost) return;
  _currentCost = cost;
  OnCostChanged(cost);
}

}  // namespace Tessarin
