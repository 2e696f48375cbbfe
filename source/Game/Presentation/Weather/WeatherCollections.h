#pragma once
#include <set>

#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Game/Presentation/Weather/ObjectOperators.h"
#include "Game/Presentation/Weather/WeatherScenarioContainer.h"
#include "Game/Presentation/Weather/WindMaterialOperator.h"

// How a mission finds what dresses its room.
namespace Tessarin {

class WeatherScenarioContainerCollectionController final
    : public BridgedComponentCollectionController<WeatherScenarioContainer> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  Ref<WeatherScenarioContainer> GetScenarioContainer() const;  // The first one, or null.
};

class RoomContextOperatorCollectionController final
    : public BridgedComponentCollectionController<RoomContextOperator> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  // A copy, because validating one operator may switch on objects that bring more.
  std::vector<Ref<RoomContextOperator>> GetRoomContextOperators() const { return GetItems(); }

  // Returns how many it has appended.
  int GetWindMaterialOperators(std::vector<Ref<WindMaterialOperator>>& listToFill) const;
  // Returns how many overrides it has seen, however few materials they share. One without a material adds null.
  int GetWindSharedMaterialFromOperators(std::set<Material*>& setToFill) const;
};

class OverdrawOperatorCollectionController final
    : public BridgedComponentCollectionController<OverdrawOperator> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  // Those that existed at the first call. One that has been destroyed since reads as null.
  const std::vector<Ref<OverdrawOperator>>& GetOverdrawOperators();

 private:
  std::optional<std::vector<Ref<OverdrawOperator>>> _overdrawOperators;
};

}  // namespace Tessarin
