/*
 * Selects the weather scenarios that suit a mission's tags and tidies the values of each scenario.
 * The caller receives a list of candidates.
 */
#include "Data/Weather/WeatherScenario.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::WeatherScenario, Tessarin::TaggableTemplate,
                               Tessarin::WeatherScenarioFields>;
template struct reflect::Class<Tessarin::Database<Tessarin::WeatherScenario>, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::WeatherScenario>>;
template struct reflect::Class<Tessarin::WeatherDatabase, Tessarin::Database<Tessarin::WeatherScenario>,
                               Tessarin::TagDatabaseFields<Tessarin::WeatherScenario>>;

namespace Tessarin {

void WeatherScenario::validate() {
  TaggableTemplate::validate();
  // The asset's name replaces any Id that was entered, so renaming the asset changes its Id.
  Id = name();
  if (TagSetList.empty())
    logWarning("Weather Scenario " + Id + " has no tags assigned. This is likely an error.", this);
  // A negative weight becomes 0.
  Weight = std::max(Weight, 0);
}

const WeatherScenario* WeatherDatabase::GetDefaultScenario() const {
  for (const auto& each : GetAllTemplates())
    if (each) return each.get();
  return nullptr;
}

void WeatherDatabase::GetScenariosByTagMask(std::int32_t tagMask, const Text& maskId,
                                            std::vector<const WeatherScenario*>& listToFill) const {
  const auto appendAll = [&] {
    for (const auto& each : GetAllTemplates())
      if (each) listToFill.push_back(each.get());
  };
  // Everything is added first and then filtered, so entries that the caller had in the list pass
  // through the same filter.
  appendAll();
  if (!maskId) return;
  std::erase_if(listToFill, [&](const WeatherScenario* each) {
    const std::int32_t* mask = each->GetTagSetToMaskDict().find(maskId);
    // For tagMask 6 a scenario with mask 7 stays, while mask 4 lacks bit 1 and is removed. A
    // scenario that doesn't list the set is removed even when tagMask is 0.
    return !mask || (tagMask & ~*mask) != 0;
  });
  // The database's fallback template isn't used here; all scenarios stand in instead.
  if (listToFill.empty()) appendAll();
}

}  // namespace Tessarin
