#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "engine/rendering/Lighting.h"

namespace engine {
class PostProcessVolume;
class Renderer;
}  // namespace engine

namespace Tessarin {

class CommonRoomContainer;
struct WeatherScenario;

struct WeatherScenarioContainerFields {
  Ref<Light> MainDirectionalLight;  // The sun. Without one, the first directional light below is taken.
  Ref<Renderer> FogPlaneRenderer;   // Optional.
};

// Owns the weather of a room: its light, fog, colours, sounds and the effects that follow the camera. The mission sets
// the scenario and the common container, applies the weather, and then validates the room's operators. It repeats the
// last two when the quality changes. Light, fog and colours end with this component, the effects with the camera.
class WeatherScenarioContainer : public BridgedComponent, public WeatherScenarioContainerFields {
 public:
  Ref<const WeatherScenario> Scenario;
  Ref<CommonRoomContainer> CommonRoomContainerInst;

  void SetCommonRoomContainer(Ref<CommonRoomContainer> container) {
    CommonRoomContainerInst = std::move(container);
  }

  // Without a scenario it only removes the effects and the fog plane of the last one.
  void ApplyWeatherScenario();
  void ClearWeatherScenario();  // Only takes back the effects on the whole picture.

  Light* GetMainDirectionalLight() const;  // The first active one on or below its object, or null.

  // The container's one copy of a material, which lives as long as it does. Such a copy is answered unchanged.
  Material& GetMaterialInstance(Material& material);
  Material& GetWindMaterialInstance(Material& material) { return GetMaterialInstance(material); }

 protected:
  void onDestroyed() override;

 private:
  struct MaterialCopy {
    Ref<Material> Original, Copy;
  };

  void RemovePreviousWeather();
  void FindMissingParts();
  void UpdateDefaultSaturation();
  void SpawnWeatherEffects();
  void RestoreLighting();

  Ref<PostProcessVolume> _postProcessVolume;
  Ref<Renderer> _timeOfDayFilterRenderer;
  Ref<Material> _timeOfDayMatInstance;
  std::vector<Ref<Transform>> _weatherEffectInstances;
  std::vector<MaterialCopy> _windMaterials;
  std::optional<Lighting> _lightingBeforeWeather;
};

}  // namespace Tessarin
