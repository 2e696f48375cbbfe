#pragma once
#include "Data/Models/ActionQueues.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}
namespace DataModels {
struct ActionParameters;
}

namespace Tessarin {

// The price of skipping the rest of a timed action. It falls as time goes by, so whoever shows it polls every frame:
//
//   _poller.emplace(action, prices, time);
//   _poller->OnCostChanged.add(this, &SkipPopup::ShowCost);
//   ShowCost(_poller->GetCurrentCost());
class SkipCostPoller {
 public:
  SkipCostPoller(ActionInstance action, const DataModels::ActionParameters& actionParameters,
                 const Aldoran::Vantor::Time::VantorTime& time);

  Event<float> OnCostChanged;
  void Poll();
  float GetCurrentCost() const { return _currentCost; }  // Never below 0, also when the action is long over.

 private:
  float CalculateCost() const;

  ActionInstance _action;
  const DataModels::ActionParameters* _actionParameters;
  Ref<const Aldoran::Vantor::Time::VantorTime> _time;
  float _currentCost;
};

}  // namespace Tessarin
