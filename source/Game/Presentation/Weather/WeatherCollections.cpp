/*
 * Answers queries about the components registered for a room: the first weather container, the
 * wind operators with their materials, and the overdraw operators. The wind queries go through the
 * items anew at each call and add to the caller's collection, while the overdraw list is taken
 * once and kept.
 */
#include "Game/Presentation/Weather/WeatherCollections.h"

namespace Tessarin {

Ref<WeatherScenarioContainer> WeatherScenarioContainerCollectionController::GetScenarioContainer() const {
  return TryGetFirst();
}

int RoomContextOperatorCollectionController::GetWindMaterialOperators(
    std::vector<Ref<WindMaterialOperator>>& listToFill) const {
  const std::size_t sizeBefore = listToFill.size();
  for (const Ref<RoomContextOperator>& each : GetItems())
    if (auto* wind = dynamic_cast<WindMaterialOperator*>(each.get())) listToFill.emplace_back(wind);
  return static_cast<int>(listToFill.size() - sizeBefore);
}

int RoomContextOperatorCollectionController::GetWindSharedMaterialFromOperators(
    std::set<Material*>& setToFill) const {
  std::vector<Ref<WindMaterialOperator>> operators;
  GetWindMaterialOperators(operators);
  int count = 0;
  for (const Ref<WindMaterialOperator>& wind : operators) {
    for (const WindMaterialOverride& each : wind->GetWindMaterialOverrides()) {
      // An operator that was validated in windy weather yields the container's copy here, not the
      // original material.
      setToFill.insert(each.WindMaterial.get());
      ++count;
    }
  }
  return count;
}

const std::vector<Ref<OverdrawOperator>>& OverdrawOperatorCollectionController::GetOverdrawOperators() {
  if (!_overdrawOperators) _overdrawOperators = GetItems();
  return *_overdrawOperators;
}

}  // namespace Tessarin
