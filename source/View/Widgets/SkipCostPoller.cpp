#include "View/Widgets/SkipCostPoller.h"

#include "Data/Rules/SkipCost.h"
#include "Utilities/Time/VantorTimeExtensions.h"

namespace Tessarin {

SkipCostPoller::SkipCostPoller(ActionInstance action, const DataModels::ActionParameters& actionParameters,
                               const Aldoran::Vantor::Time::VantorTime& time)
    : _action(std::move(action)),
      _actionParameters(&actionParameters),
      _time(&time),
      _currentCost(CalculateCost()) {}

float SkipCostPoller::CalculateCost() const {
  const double now = VantorTimeExtensions::NowInSeconds(*_time);
  return std::max(CalculateSkipCost(_action, now, *_actionParameters), 0.0f);
}

void SkipCostPoller::Poll() {
  const float cost = CalculateCost();
  if (cost == _currentCost) return;
  _currentCost = cost;
  OnCostChanged(cost);
}

}  // namespace Tessarin
