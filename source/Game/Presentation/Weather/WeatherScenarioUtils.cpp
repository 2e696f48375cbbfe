/*
 * Writes a scenario's values into the engine: audio parameters, sun, ambient light, fog and screen
 * effects. Further helpers serve the wind, the screen filter and the spawned effects. Values flow
 * from the scenario to the scene and nothing is remembered here, so a caller that wants the old
 * lighting back must save it first. When the weather is applied, the quality level decides on the
 * fog plane and the screen effects, but not on sounds, sun or ambient light.
 */
#include "Game/Presentation/Weather/WeatherScenarioUtils.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Weather/WeatherScenario.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/VFXUtils.h"
#include "Game/Presentation/Weather/WindMaterialOperator.h"
#include "TechnicalArt/PostProcessingContainer.h"
#include "engine/camera/Camera.h"
#include "engine/rendering/Lighting.h"
#include "engine/rendering/PostProcessVolume.h"
#include "engine/rendering/Renderer.h"

namespace Tessarin::WeatherScenarioUtils {
namespace {

void ApplyWeatherScenarioAudio(const WeatherScenario& scenario) {
  const ParametersAudio& names = AudioUtils::GetParameters();
  AudioController::SetParameterValue(names.ThunderIntensity, scenario.ThunderIntensityRTCP);
  AudioController::SetParameterValue(names.RainIntensity, scenario.RainIntensityRTCP);
  AudioController::SetParameterValue(names.WindIntensity, scenario.WindIntensityRTCP);
  AudioController::SetParameterValue(names.DayNightCycle, scenario.DayNightCycleRTCP);
}

void ApplySun(const SceneObject& model, Light& sun) {
  // The template's rotation is used even if it has no light. Colour, intensity and shadows of the
  // sun then stay as they were.
  sun.transform().setRotation(model.transform().rotation());
  const auto* modelLight = model.find<Light>();
  if (!modelLight) return;
  // Set explicitly, so the sun is directional whatever kind of light the template has.
  sun.kind = LightKind::Directional;
  sun.shadows = modelLight->shadows;
  sun.color = modelLight->color;
  sun.intensity = modelLight->intensity;
}

void ApplyFog(const WeatherScenario& scenario, Renderer* fogPlane) {
  Fog& fog = Lighting::current().fog;
  fog.enabled = scenario.IsUsingFog;
  // Colour and distances keep their old values, which don't matter while the fog is off. The plane
  // isn't touched either, so the container hides it before it applies a scenario.
  if (!fog.enabled) return;
  fog.mode = FogMode::Linear;
  fog.color = scenario.FogColor;
  fog.start = scenario.LinearFogStart;
  fog.end = scenario.LinearFogEnds;
  if (!fogPlane) return;
  const bool hasPlane = scenario.FogPlaneMaterial &&
                        TessarinQualitySettingsManager::Instance().GetSupportedFeatures().FogPlaneSupport;
  fogPlane->setSharedMaterial(hasPlane ? scenario.FogPlaneMaterial : nullptr);
  fogPlane->object().setActive(hasPlane);
}

PostEffects GetAffordableEffects(const WeatherScenario& scenario) {
  // The empty result is still assigned to the volume, so the effects of an earlier scenario don't
  // remain.
  if (!scenario.PostProcessGlobalProfile) return {};
  // The flags are changed in a copy, so the scenario's profile stays as it is and can be evaluated
  // again after a change of the quality. Effects missing from the profile stay missing: with bloom
  // but no vignette, a level without bloom gets inactive bloom and still no vignette.
  PostEffects effects = static_cast<const PostEffects&>(*scenario.PostProcessGlobalProfile);
  const auto& quality = TessarinQualitySettingsManager::Instance().GetSupportedFeatures();
  if (effects.vignette) effects.vignette->active = quality.VignetteSupport;
  if (effects.colorGrading) effects.colorGrading->active = quality.ColorGradingSupport;
  if (effects.bloom) effects.bloom->active = BloomEnabler::IsBloomSupported();
  return effects;
}

}  // namespace

void ApplyWeatherScenario(const WeatherScenario& scenario, PostProcessVolume* volume, Light* directionalLight,
                          Renderer* fogPlaneRenderer) {
  ApplyWeatherScenarioAudio(scenario);
  if (scenario.DirectionalLightTemplate && directionalLight)
    ApplySun(*scenario.DirectionalLightTemplate, *directionalLight);
  Lighting::current().ambientMode = AmbientMode::Flat;
  Lighting::current().ambientColor = scenario.AmbientColor;
  ApplyFog(scenario, fogPlaneRenderer);
  if (volume) volume->runtimeProfile() = GetAffordableEffects(scenario);
}

// Sounds, sun, ambient light and fog stay as they are. The container restores the lighting in a
// separate step.
void ClearWeatherScenario(PostProcessVolume* volume) {
  if (volume) volume->destroyRuntimeProfile();
}

void ApplyWindShaderProperties(Material* windMaterial, float windDirectionX, float windDirectionY,
                               float windSpeed) {
  if (!windMaterial) return;
  if (windMaterial->has(kWindDirectionPropertyName))
    windMaterial->setVector(kWindDirectionPropertyName, {windDirectionX, windDirectionY, 0, 0});
  if (windMaterial->has(kWindSpeedPropertyName)) windMaterial->setNumber(kWindSpeedPropertyName, windSpeed);
}

void SetWindSystemEnabled(const std::vector<Ref<WindMaterialOperator>>& windMaterialOperators,
                          const std::set<Material*>& windMaterials, bool isEnabled) {
  for (const Ref<WindMaterialOperator>& each : windMaterialOperators)
    if (each) each->EnableMaterialOverride(isEnabled);
  // After switching off, the operators have exchanged the windy materials for the calm ones, so
  // the wind values needn't be reset. When switching on, the set may contain null from overrides
  // without a material, which ApplyWindShaderProperties skips.
  if (!isEnabled) return;
  for (Material* material : windMaterials)
    ApplyWindShaderProperties(material, kDefaultWindDirection.x, kDefaultWindDirection.y, kDefaultWindSpeed);
}

void UpdateScreenFilterRenderer(Renderer& renderer, Material* materialInstance, Color color) {
  if (materialInstance && materialInstance->has(kScreenFilterColorPropertyName))
    materialInstance->setColor(kScreenFilterColorPropertyName, color);
  // Depends on the colour alone, even if the material lacks the property and nothing was written.
  renderer.setEnabled(color != Color::white);
}

Transform& SpawnWeatherEffect(const SceneObject& original, const Camera& mainCamera) {
  return VFXUtils::SpawnVFX(original.transform(), &mainCamera.transform(), FXAttachmentTypes::Children);
}

PostProcessVolume* GetGlobalPostProcessVolumeInScene(const CamerasManager* camerasManager) {
  if (camerasManager && camerasManager->GetGlobalPostProcessVolume())
    return camerasManager->GetGlobalPostProcessVolume().get();
  if (!Camera::main()) return nullptr;
  // Climbing to the topmost parent first lets the search find volumes beside the camera as well as
  // below it. Volumes in other hierarchies aren't found.
  const SceneObject* root = &Camera::main()->object();
  while (root->parent()) root = root->parent();
  for (PostProcessVolume* volume : root->findAllBelow<PostProcessVolume>())
    if (volume->global) return volume;
  return nullptr;
}

}  // namespace Tessarin::WeatherScenarioUtils
