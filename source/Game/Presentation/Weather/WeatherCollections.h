#pragma once
#include <set>

#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Game/Presentation/Weather/ObjectOperators.h"
#include "Game/Presentation/Weather/WeatherScenarioContainer.h"
#include "Game/Presentation/Weather/WindMaterialOperator.h"

// Collections of the components for a room's weather.
namespace Tessarin {

class WeatherScenarioContainerCollectionController final
    : public BridgedComponentCollectionController<WeatherScenarioContainer> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  Ref<WeatherScenarioContainer> GetScenarioContainer() const;  // Returns the first one, or null.
};

class RoomContextOperatorCollectionController final
    : public BridgedComponentCollectionController<RoomContextOperator> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  // Returns a copy, because validating an operator may activate objects with further operators.
  std::vector<Ref<RoomContextOperator>> GetRoomContextOperators() const { return GetItems(); }

  // Returns the number of appended operators.
  int GetWindMaterialOperators(std::vector<Ref<WindMaterialOperator>>& listToFill) const;
  // Returns the number of material overrides, even if several share a material. Overrides without a material
  // add null.
  int GetWindSharedMaterialFromOperators(std::set<Material*>& setToFill) const;
};

class OverdrawOperatorCollectionController final
    : public BridgedComponentCollectionController<OverdrawOperator> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  // Returns those that existed at the first call. Destroyed ones are null.
  const std::vector<Ref<OverdrawOperator>>& GetOverdrawOperators();

 private:
  std::optional<std::vector<Ref<OverdrawOperator>>> _overdrawOperators;
};

}  // namespace Tessarin
