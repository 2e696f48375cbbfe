/*
 * Lends a limited number of lights to muzzle flashes. A flash takes a free light or, below the
 * maximum, a new one; an important flash may also take over a light in use. The update counts the
 * timers down and frees a light when its time is up.
 */
#include "Game/Presentation/MuzzleLightsManager.h"

#include "engine/maths/Random.h"
#include "engine/rendering/Lighting.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::MuzzleLightsManager, Tessarin::BridgedComponent,
                               Tessarin::MuzzleLightsManagerFields>;

namespace Tessarin {
namespace {

// Lights with at least this many seconds left are treated as equal.
constexpr float kLongestComparedFlash = 10;

}  // namespace

// The parent is not changed, so a free light can still be destroyed together with the last object
// it was attached to.
void MuzzleLightsManager::MuzzleLight::SwitchOff() {
  Timer = 0;
  IsAvailable = true;
  LightInstance->intensity = 0;
  LightInstance->setEnabled(false);
}

void MuzzleLightsManager::onStart() {
  if (std::cmp_less(_lights.size(), MaximumMuzzleLights))
    SpawnNewMuzzleLight().LightInstance->object().setParent(&object(), Keep::Local);
}

void MuzzleLightsManager::onUpdate() {
  DropDestroyedLights();
  for (MuzzleLight& light : _lights) {
    // Skips free lights, and also those with a duration of 0, which therefore stay on.
    if (light.Timer <= 0) continue;
    light.Timer -= Loop::delta();
    if (light.Timer <= 0) light.SwitchOff();
  }
}

void MuzzleLightsManager::PlaceMuzzleLight(Transform& parent, const MuzzleFlash& flash) {
  MuzzleLight* taken = TryTakeLight(flash.IsImportant);
  if (!taken) return;
  taken->IsAvailable = false;
  taken->Timer = flash.Duration;

  Light& light = *taken->LightInstance;
  light.object().setParent(&parent.object(), Keep::Local);
  light.intensity =
      flash.Intensity + Random::cosmetic().floatIn(-flash.IntensityVariation, flash.IntensityVariation);
  light.color = flash.Color;
  light.setEnabled(true);
}

MuzzleLightsManager::MuzzleLight* MuzzleLightsManager::TryTakeLight(bool isImportant) {
  // Destroyed lights must go first, because they would count towards the maximum and could be
  // chosen below.
  DropDestroyedLights();
  if (const auto free = std::ranges::find_if(_lights, &MuzzleLight::IsAvailable); free != _lights.end())
    return &*free;
  if (std::cmp_less(_lights.size(), MaximumMuzzleLights)) return &SpawnNewMuzzleLight();
  // With a maximum of 0 the list is empty, and there is no light to take over.
  if (!isImportant || _lights.empty()) return nullptr;
  // Of lights with 12, 15 and 3 seconds left, compared as 10, 10 and 3, the last is taken. Without
  // it the first would be, as the earliest of equals.
  return &*std::ranges::min_element(
      _lights, {}, [](const MuzzleLight& light) { return std::min(light.Timer, kLongestComparedFlash); });
}

MuzzleLightsManager::MuzzleLight& MuzzleLightsManager::SpawnNewMuzzleLight() {
  _lights.push_back({.LightInstance = &instantiate(*MuzzleLightTemplate)});
  _lights.back().SwitchOff();
  // The reference is valid only until the list changes again.
  return _lights.back();
}

void MuzzleLightsManager::DropDestroyedLights() {
  std::erase_if(_lights, [](const MuzzleLight& light) {
    return !light.LightInstance || light.LightInstance->object().beingDestroyed();
  });
}

}  // namespace Tessarin
