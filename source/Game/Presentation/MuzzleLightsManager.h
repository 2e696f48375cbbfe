#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "engine/maths/Color.h"

namespace engine {
class Light;
}

namespace Tessarin {

struct MuzzleFlash {
  float Intensity = 1;
  float Duration = 0;  // Seconds. With 0 the light stays on until an important flash takes it over.
  engine::Color Color = engine::Color::white;
  float IntensityVariation = 0;  // Up to this much is added or taken away at random.
  bool IsImportant = false;      // When all lights are busy, it takes the one that would end first.
};

struct MuzzleLightsManagerFields {
  Ref<Light> MuzzleLightTemplate;
  std::int32_t MaximumMuzzleLights = 1;
};

// A room's small pool of lights that flash at the muzzles of weapons.
class MuzzleLightsManager : public BridgedComponent, public MuzzleLightsManagerFields {
 public:
  // The light stays below the parent, and is destroyed with it; the pool then makes another one.
  void PlaceMuzzleLight(Transform& parent, const MuzzleFlash& flash);

 protected:
  void onStart() override;  // The dispatcher's listeners don't hear of it.
  void onUpdate() override;

 private:
  struct MuzzleLight {
    Ref<Light> LightInstance;
    bool IsAvailable = true;
    float Timer = 0;  // Seconds that are left.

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

  // The room's manager, or null.
  Ref<MuzzleLightsManager> GetScenarioContainer() const { return TryGetFirst(); }
};

}  // namespace Tessarin
