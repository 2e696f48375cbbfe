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
  Ref<Light> MainDirectionalLight;  // The sun. If null, the first directional light below the object.
  Ref<Renderer> FogPlaneRenderer;   // May be null.
};

// Manages the weather of a room: light, fog, colours, sounds, and the effects that follow the camera. The
// mission sets the scenario and the common container, applies the weather, and then validates the room's
// operators. After a change of the quality it repeats the last two steps. Light, fog and colours end with
// this component, the effects with the camera.
class WeatherScenarioContainer : public BridgedComponent, public WeatherScenarioContainerFields {
 public:
  Ref<const WeatherScenario> Scenario;
  Ref<CommonRoomContainer> CommonRoomContainerInst;

  void SetCommonRoomContainer(Ref<CommonRoomContainer> container) {
    CommonRoomContainerInst = std::move(container);
  }

  // Without a scenario, only the effects and the fog of the last one are removed.
  void ApplyWeatherScenario();
  void ClearWeatherScenario();  // Only reverts the effects on the whole screen.

  Light* GetMainDirectionalLight() const;  // Returns the first active one on its object or below, or null.

  // Returns the container's copy of the material, of which there is only one. It exists as long as the
  // container. For such a copy, returns the copy itself.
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
