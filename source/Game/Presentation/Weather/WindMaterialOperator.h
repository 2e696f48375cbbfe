#pragma once
#include "Game/Presentation/Weather/RoomContextOperator.h"
#include "engine/rendering/Material.h"

namespace Tessarin {

struct WindMaterialOverride {
  Ref<Material> _matToBeReplaced;
  Ref<Material> WindMaterial;  // Replaced by the weather container's copy when the conditions are first met.

  const Ref<Material>& GetMatToReplace() const { return _matToBeReplaced; }
};

struct WindMaterialOperatorFields {
  List<WindMaterialOverride> _windMaterialOverrides;
};

// Gives the active renderers on its object and below materials that move in the wind, if the weather has
// wind, the conditions are met and the device is fast enough.
class WindMaterialOperator : public RoomContextOperator, WindMaterialOperatorFields {
 public:
  const List<WindMaterialOverride>& GetWindMaterialOverrides() const { return _windMaterialOverrides; }

  void ValidateRoomObject(const WeatherScenario* scenario,
                          WeatherScenarioContainer* weatherContainer) override;
  void EnableMaterialOverride(bool isEnabled);
};

}  // namespace Tessarin
