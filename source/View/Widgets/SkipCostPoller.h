#pragma once
#include "Data/Models/ActionQueues.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}
namespace DataModels {
struct ActionParameters;
}

namespace Tessarin {

// Calculates the price for skipping the rest of a timed action. The price falls with time, so call Poll() in
// each frame:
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
  float GetCurrentCost() const { return _currentCost; }  // Never negative, even when the action has ended.

 private:
  float CalculateCost() const;

  ActionInstance _action;
  const DataModels::ActionParameters* _actionParameters;
  Ref<const Aldoran::Vantor::Time::VantorTime> _time;
  float _currentCost;
};

}  // namespace Tessarin
