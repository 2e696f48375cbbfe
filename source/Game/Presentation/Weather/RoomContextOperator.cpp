/*
 * Decides whether the tag conditions of a room object fit the weather and the device. Each tag set
 * is paired with the mask at the same index, and all pairs must pass.
 */
#include "Game/Presentation/Weather/RoomContextOperator.h"

#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Weather/WeatherScenario.h"

template struct reflect::Class<Tessarin::RoomContextOperator, Tessarin::BridgedComponent,
                               Tessarin::RoomContextOperatorFields>;

namespace Tessarin {
namespace {

bool IsTagConditionRespected(const Text& tagSetId, MaskTuple masks, const WeatherScenario& scenario) {
  // An answer from the quality settings is final, even if it is false. The scenario is asked only
  // when they give none.
  if (const std::optional<bool> byQuality =
          TessarinQualitySettingsManager::Instance().ValidateExtendedSettings(tagSetId, masks))
    return *byQuality;
  return scenario.GetTagSetToMaskDict().find(tagSetId) && scenario.Matches(tagSetId, masks);
}

}  // namespace

void RoomContextOperator::validate() {
  // Filling up the masks keeps the shared index in AreConditionsRespected() within bounds. Surplus
  // masks are ignored.
  if (_maskTupleList.size() >= _tagSetList.size()) return;
  logError("The room context operator of " + object().name() + " has fewer masks than tag sets.", this);
  while (_maskTupleList.size() < _tagSetList.size()) _maskTupleList.push_back({});
}

bool RoomContextOperator::AreConditionsRespected(const WeatherScenario* scenario) const {
  // Without a scenario even the quality settings are not asked. An empty list of tag sets also
  // passes.
  if (!scenario) return true;
  for (std::size_t i = 0; i < _tagSetList.size(); ++i)
    if (!IsTagConditionRespected(_tagSetList[i]->Id, _maskTupleList[i], *scenario)) return false;
  return true;
}

}  // namespace Tessarin
