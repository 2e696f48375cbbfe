#pragma once
#include <set>

#include "engine/maths/Color.h"
#include "engine/maths/Vec2.h"

namespace engine {
class Camera;
class Light;
class Material;
class PostProcessVolume;
class Renderer;
}  // namespace engine

namespace Tessarin {
class CamerasManager;
class WindMaterialOperator;
struct WeatherScenario;
}  // namespace Tessarin

// The steps by which a WeatherScenarioContainer applies its weather. Every pointer may be null, and its step is
// skipped then.
namespace Tessarin::WeatherScenarioUtils {

inline constexpr std::string_view kWindDirectionPropertyName = "_WindDirection",
                                  kWindSpeedPropertyName = "_WindSpeed",
                                  kScreenFilterColorPropertyName = "_MainColor";
inline constexpr float kDefaultWindSpeed = 0.015f;
inline constexpr Vec2 kDefaultWindDirection{-1, -1};

// Sounds, sun, ambient light, fog, and the effects on the whole picture that the quality level allows.
void ApplyWeatherScenario(const WeatherScenario& scenario, PostProcessVolume* volume, Light* directionalLight,
                          Renderer* fogPlaneRenderer);
void ClearWeatherScenario(PostProcessVolume* volume);

// Writes only the properties that the material has.
void ApplyWindShaderProperties(Material* windMaterial, float windDirectionX, float windDirectionY,
                               float windSpeed);
// Switches the wind whatever the weather says, and makes it the default breeze.
void SetWindSystemEnabled(const std::vector<Ref<WindMaterialOperator>>& windMaterialOperators,
                          const std::set<Material*>& windMaterials, bool isEnabled);

// Opaque white changes nothing in the picture, so it switches the filter off.
void UpdateScreenFilterRenderer(Renderer& renderer, Material* materialInstance, Color color);

Transform& SpawnWeatherEffect(const SceneObject& original, const Camera& mainCamera);

// The manager's volume, else the first active global one in the main camera's tree, else null.
PostProcessVolume* GetGlobalPostProcessVolumeInScene(const CamerasManager* camerasManager = nullptr);

}  // namespace Tessarin::WeatherScenarioUtils
