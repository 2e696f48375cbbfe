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

// The steps by which a WeatherScenarioContainer applies the weather. Each pointer may be null; its step is
// then skipped.
namespace Tessarin::WeatherScenarioUtils {

inline constexpr std::string_view kWindDirectionPropertyName = "_WindDirection",
                                  kWindSpeedPropertyName = "_WindSpeed",
                                  kScreenFilterColorPropertyName = "_MainColor";
inline constexpr float kDefaultWindSpeed = 0.015f;
inline constexpr Vec2 kDefaultWindDirection{-1, -1};

// Applies sounds, sun, ambient light and fog, and those effects on the whole screen that the quality level
// allows.
void ApplyWeatherScenario(const WeatherScenario& scenario, PostProcessVolume* volume, Light* directionalLight,
                          Renderer* fogPlaneRenderer);
void ClearWeatherScenario(PostProcessVolume* volume);

// Sets only properties that the material has.
void ApplyWindShaderProperties(Material* windMaterial, float windDirectionX, float windDirectionY,
                               float windSpeed);
// Switches the wind on or off independently of the weather, with the default strength.
void SetWindSystemEnabled(const std::vector<Ref<WindMaterialOperator>>& windMaterialOperators,
                          const std::set<Material*>& windMaterials, bool isEnabled);

// Opaque white has no effect on the picture, so it disables the filter.
void UpdateScreenFilterRenderer(Renderer& renderer, Material* materialInstance, Color color);

Transform& SpawnWeatherEffect(const SceneObject& original, const Camera& mainCamera);

// Returns the manager's volume, otherwise the first active global one on the main camera's object or below,
// or null.
PostProcessVolume* GetGlobalPostProcessVolumeInScene(const CamerasManager* camerasManager = nullptr);

}  // namespace Tessarin::WeatherScenarioUtils
