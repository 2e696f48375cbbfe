#pragma once
#include "Game/Presentation/Weather/RoomContextOperator.h"
#include "engine/rendering/Material.h"

// Operators that activate objects or replace a material.
namespace Tessarin {

struct ObjectEnablerFields {
  List<Ref<SceneObject>> _targetObjects;
};

// Activates its targets if the conditions are met, and deactivates them otherwise.
class ObjectEnabler : public RoomContextOperator, ObjectEnablerFields {
 public:
  const List<Ref<SceneObject>>& GetTargetObjects() const { return _targetObjects; }
  void ValidateRoomObject(const WeatherScenario* scenario,
                          WeatherScenarioContainer* weatherContainer) override;
};

// Deactivates its own object if the conditions are met, and activates it otherwise.
class ObjectDisabler : public RoomContextOperator {
 public:
  void ValidateRoomObject(const WeatherScenario* scenario,
                          WeatherScenarioContainer* weatherContainer) override;
};

struct MaterialOverriderFields {
  Ref<Material> _newMaterial;
};

// Replaces the material of the renderer on the same object when the conditions are first met. This is never
// reverted.
class MaterialOverrider : public RoomContextOperator, MaterialOverriderFields {
 public:
  void ValidateRoomObject(const WeatherScenario* scenario,
                          WeatherScenarioContainer* weatherContainer) override;
};

struct OverdrawOperatorFields {
  List<Ref<SceneObject>> _disableOnOverdrawReduction;
  List<Ref<SceneObject>> _enableOnOverdrawReduction;
};

// Replaces transparent scenery by a version that is faster to draw, on devices that need it. Doesn't depend
// on the weather.
class OverdrawOperator : public BridgedComponent, OverdrawOperatorFields {
 public:
  void ValidateOverdraw();
};

}  // namespace Tessarin
