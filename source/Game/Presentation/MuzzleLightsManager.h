#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "engine/maths/Color.h"

namespace engine {
class Light;
}

namespace Tessarin {

struct MuzzleFlash {
  float Intensity = 1;
  float Duration = 0;  // In seconds. With 0 the light stays on until an important flash needs it.
  engine::Color Color = engine::Color::white;
  float IntensityVariation = 0;  // The maximum random difference in both directions.
  bool IsImportant = false;  // If all lights are in use, it takes the one with the shortest remaining time.
};

struct MuzzleLightsManagerFields {
  Ref<Light> MuzzleLightTemplate;
  std::int32_t MaximumMuzzleLights = 1;
};

// A room's lights for the muzzle flashes of weapons.
class MuzzleLightsManager : public BridgedComponent, public MuzzleLightsManagerFields {
 public:
  // The light becomes a child of the parent, and is destroyed with it. The pool then creates a new one.
  void PlaceMuzzleLight(Transform& parent, const MuzzleFlash& flash);

 protected:
  void onStart() override;  // The dispatcher raises no event for it.
  void onUpdate() override;

 private:
  struct MuzzleLight {
    Ref<Light> LightInstance;
    bool IsAvailable = true;
    float Timer = 0;  // The remaining seconds.

    void SwitchOff();
  };

  MuzzleLight& SpawnNewMuzzleLight();
  MuzzleLight* TryTakeLight(bool isImportant);
  void DropDestroyedLights();

  std::vector<MuzzleLight> _lights;
};

class MuzzleLightCollectionController final
    : public BridgedComponentCollectionController<MuzzleLightsManager> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;

  // Returns the room's manager, or null.
  Ref<MuzzleLightsManager> GetScenarioContainer() const { return TryGetFirst(); }
};

}  // namespace Tessarin
