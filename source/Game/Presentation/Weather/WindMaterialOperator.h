#pragma once
#include "Game/Presentation/Weather/RoomContextOperator.h"
#include "engine/rendering/Material.h"

namespace Tessarin {

struct WindMaterialOverride {
  Ref<Material> _matToBeReplaced;
  Ref<Material> WindMaterial;  // The first validation that passes puts the weather container's copy here.

  const Ref<Material>& GetMatToReplace() const { return _matToBeReplaced; }
};

struct WindMaterialOperatorFields {
  List<WindMaterialOverride> _windMaterialOverrides;
};

// Gives the active renderers on and below its object materials that sway, when the weather has wind, the conditions
// hold and the device can afford it.
class WindMaterialOperator : public RoomContextOperator, WindMaterialOperatorFields {
 public:
  const List<WindMaterialOverride>& GetWindMaterialOverrides() const { return _windMaterialOverrides; }

  void ValidateRoomObject(const WeatherScenario* scenario,
                          WeatherScenarioContainer* weatherContainer) override;
  void EnableMaterialOverride(bool isEnabled);
};

}  // namespace Tessarin
