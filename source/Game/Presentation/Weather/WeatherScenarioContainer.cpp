/*
 * Applies a weather scenario to the shared lighting, the camera's volume and the room's sun, and
 * undoes part of it when destroyed. Applying first removes the old effects, then looks up missing
 * scene parts, saves the lighting, writes the new values and finally spawns effects at the camera.
 * These steps share the references found, so the lookup must come before their use. Wind operators
 * fetch their material copies from the same object, which owns and destroys them.
 */
#include "Game/Presentation/Weather/WeatherScenarioContainer.h"

#include "Data/Weather/WeatherScenario.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Presentation/Cameras/CameraScreenFX.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/Weather/WeatherScenarioUtils.h"
#include "engine/camera/Camera.h"
#include "engine/rendering/PostProcessVolume.h"
#include "engine/rendering/Renderer.h"

template struct reflect::Class<Tessarin::WeatherScenarioContainer, Tessarin::BridgedComponent,
                               Tessarin::WeatherScenarioContainerFields>;

namespace Tessarin {

void WeatherScenarioContainer::ApplyWeatherScenario() {
  RemovePreviousWeather();
  if (!Scenario) return;
  FindMissingParts();
  // Saved at the first application only. Later the current lighting already belongs to an earlier
  // scenario, and saving it again would make RestoreLighting bring that weather back.
  if (!_lightingBeforeWeather) _lightingBeforeWeather = Lighting::current();

  WeatherScenarioUtils::ApplyWeatherScenario(*Scenario, _postProcessVolume.get(), MainDirectionalLight.get(),
                                             FogPlaneRenderer.get());
  // Must follow the call above, because it reads the saturation from the volume that was just
  // filled.
  UpdateDefaultSaturation();
  if (_timeOfDayFilterRenderer) {
    // The colour goes into the renderer's own material, which onDestroyed has to destroy.
    _timeOfDayMatInstance = &_timeOfDayFilterRenderer->ownMaterial();
    WeatherScenarioUtils::UpdateScreenFilterRenderer(*_timeOfDayFilterRenderer, _timeOfDayMatInstance.get(),
                                                     Scenario->ScreenFilterColorOnVeryLowEnds);
  }
  SpawnWeatherEffects();
}

void WeatherScenarioContainer::RemovePreviousWeather() {
  for (auto effect = _weatherEffectInstances.rbegin(); effect != _weatherEffectInstances.rend(); ++effect) {
    if (!*effect) continue;
    // An effect may silence the rain when it is switched off, which must not happen after the next weather has begun.
    (*effect)->object().setActive(false);
    (*effect)->object().destroy();
  }
  _weatherEffectInstances.clear();
  // ApplyFog leaves the plane alone when the next scenario has no fog, so the last one's plane
  // must be switched off here.
  if (FogPlaneRenderer) FogPlaneRenderer->object().setActive(false);
}

void WeatherScenarioContainer::FindMissingParts() {
  const Camera* camera = Camera::main();
  const CamerasManager* cameras = camera ? camera->object().findAbove<CamerasManager>() : nullptr;
  // Parts already set or found are kept. Those still missing, for example because there was no
  // main camera, are sought again at the next application.
  if (!_postProcessVolume)
    _postProcessVolume = WeatherScenarioUtils::GetGlobalPostProcessVolumeInScene(cameras);
  if (!_timeOfDayFilterRenderer && cameras) _timeOfDayFilterRenderer = cameras->GetTimeOfDayFilterRenderer();
  if (!MainDirectionalLight) MainDirectionalLight = GetMainDirectionalLight();
}

void WeatherScenarioContainer::UpdateDefaultSaturation() {
  if (!CommonRoomContainerInst || !CommonRoomContainerInst->GetCameraScreenFX()) return;
  CameraScreenFX& screenFX = *CommonRoomContainerInst->GetCameraScreenFX();
  const std::optional<ColorGrading> grading =
      _postProcessVolume ? _postProcessVolume->effects().colorGrading : std::nullopt;
  screenFX.DefaultSaturationValue = grading ? grading->saturation.value : 0;
  screenFX.ReapplyCurrentHealthRatio();  // The weather has just overwritten the pale look of a wounded hero.
}

void WeatherScenarioContainer::SpawnWeatherEffects() {
  const Camera* camera = Camera::main();
  if (!camera) return;
  for (const Ref<SceneObject>& effect : Scenario->WeatherPrefabs)
    if (effect)
      _weatherEffectInstances.emplace_back(&WeatherScenarioUtils::SpawnWeatherEffect(*effect, *camera));
}

void WeatherScenarioContainer::ClearWeatherScenario() {
  WeatherScenarioUtils::ClearWeatherScenario(_postProcessVolume.get());
}

Light* WeatherScenarioContainer::GetMainDirectionalLight() const {
  for (Light* light : object().findAllBelow<Light>())
    if (light->kind == LightKind::Directional) return light;
  return nullptr;
}

// Operators write the returned copy into their overrides and pass it in again at the next
// validation. Hence the search also compares the copies: material A gives copy A1, and A1 gives A1
// again instead of a copy of a copy. An entry whose copy is null is passed over, and a new entry
// is added.
Material& WeatherScenarioContainer::GetMaterialInstance(Material& material) {
  for (const auto& [original, copy] : _windMaterials)
    if (copy && (original == &material || copy == &material)) return *copy;
  _windMaterials.push_back({&material, &material.copy()});
  return *_windMaterials.back().Copy;
}

// Ambient light and fog are shared by all scenes. Without this the world map would still have the weather of
// the last mission.
void WeatherScenarioContainer::RestoreLighting() {
  if (!_lightingBeforeWeather) return;
  Lighting& lighting = Lighting::current();
  lighting.ambientMode = _lightingBeforeWeather->ambientMode;
  lighting.ambientColor = _lightingBeforeWeather->ambientColor;
  lighting.fog = _lightingBeforeWeather->fog;
}

void WeatherScenarioContainer::onDestroyed() {
  BridgedComponent::onDestroyed();
  // The list is emptied before the first copy is destroyed, so no lookup can return a copy that is
  // about to go.
  for (const MaterialCopy& each : std::exchange(_windMaterials, {}))
    if (each.Copy) each.Copy->destroy();
  if (_timeOfDayMatInstance) _timeOfDayMatInstance->destroy();
  ClearWeatherScenario();
  RestoreLighting();
}

}  // namespace Tessarin
