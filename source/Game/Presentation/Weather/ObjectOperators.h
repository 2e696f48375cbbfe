#pragma once
#include "Game/Presentation/Weather/RoomContextOperator.h"
#include "engine/rendering/Material.h"

// The operators that switch objects, or exchange a material.
namespace Tessarin {

struct ObjectEnablerFields {
  List<Ref<SceneObject>> _targetObjects;
};

// Its targets are active exactly when the conditions hold.
class ObjectEnabler : public RoomContextOperator, ObjectEnablerFields {
 public:
  const List<Ref<SceneObject>>& GetTargetObjects() const { return _targetObjects; }
  void ValidateRoomObject(const WeatherScenario* scenario,
                          WeatherScenarioContainer* weatherContainer) override;
};

// Its own object is inactive exactly when the conditions hold.
class ObjectDisabler : public RoomContextOperator {
 public:
  void ValidateRoomObject(const WeatherScenario* scenario,
                          WeatherScenarioContainer* weatherContainer) override;
};

struct MaterialOverriderFields {
  Ref<Material> _newMaterial;
};

// Gives the renderer beside it another material once the conditions hold. That is never undone.
class MaterialOverrider : public RoomContextOperator, MaterialOverriderFields {
 public:
  void ValidateRoomObject(const WeatherScenario* scenario,
                          WeatherScenarioContainer* weatherContainer) override;
};

struct OverdrawOperatorFields {
  List<Ref<SceneObject>> _disableOnOverdrawReduction;
  List<Ref<SceneObject>> _enableOnOverdrawReduction;
};

// Exchanges transparent scenery for a cheaper kind on devices that can't afford it. The weather doesn't matter to it.
class OverdrawOperator : public BridgedComponent, OverdrawOperatorFields {
 public:
  void ValidateOverdraw();
};

}  // namespace Tessarin
