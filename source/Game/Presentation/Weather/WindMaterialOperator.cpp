/*
 * Switches renderers between calm and windy materials by comparing the material each one has with
 * the list of overrides. Validation decides whether there is wind, puts the container's copies
 * into the list and then does the switch, which can also be called alone.
 */
#include "Game/Presentation/Weather/WindMaterialOperator.h"

#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Weather/WeatherScenario.h"
#include "Game/Presentation/Weather/WeatherScenarioContainer.h"
#include "engine/rendering/Renderer.h"

template struct reflect::Class<Tessarin::WindMaterialOperator, Tessarin::RoomContextOperator,
                               Tessarin::WindMaterialOperatorFields>;

namespace Tessarin {

void WindMaterialOperator::ValidateRoomObject(const WeatherScenario* scenario,
                                              WeatherScenarioContainer* weatherContainer) {
  const bool isWindy = scenario && scenario->IsUsingWind && weatherContainer &&
                       AreConditionsRespected(scenario) &&
                       TessarinQualitySettingsManager::Instance().GetSupportedFeatures().WindSupport;
  if (isWindy) {
    // Must come before the switch: the renderers then receive the copy, and a later switch-off
    // recognizes them by it.
    for (WindMaterialOverride& each : _windMaterialOverrides)
      if (each.WindMaterial) each.WindMaterial = &weatherContainer->GetMaterialInstance(*each.WindMaterial);
  }
  EnableMaterialOverride(isWindy);
}

void WindMaterialOperator::EnableMaterialOverride(bool isEnabled) {
  for (Renderer* renderer : object().findAllBelow<Renderer>()) {
    for (const auto& [calm, windy] : _windMaterialOverrides) {
      // With the pair A and B, enabling turns A into B and disabling turns B into A. Materials
      // outside the list stay untouched.
      if (windy && renderer->sharedMaterial() == (isEnabled ? calm : windy))
        renderer->setSharedMaterial(isEnabled ? windy : calm);
    }
  }
}

}  // namespace Tessarin
