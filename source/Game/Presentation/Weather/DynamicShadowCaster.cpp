/*
 * Rebuilds the shadow casters at each validation. Old instances are destroyed first, and new ones
 * are created only if the conditions hold and the quality settings support environment shadows.
 * The combined mesh gets one caster, and each source renderer gets its own. All are recorded in
 * _casterInstances, through which the next validation or the destruction of this component removes
 * them.
 */
#include "Game/Presentation/Weather/DynamicShadowCaster.h"

#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::DynamicShadowCaster, Tessarin::RoomContextOperator,
                               Tessarin::DynamicShadowCasterFields>;

namespace Tessarin {

void DynamicShadowCaster::ValidateRoomObject(const WeatherScenario* scenario, WeatherScenarioContainer*) {
  // Comes before the check, so that repeated validations don't pile up casters and unmet
  // conditions leave none behind.
  ClearCasterInstances();
  if (AreConditionsRespected(scenario) &&
      TessarinQualitySettingsManager::Instance().GetSupportedFeatures().EnvironmentShadowSupport)
    InstantiateDynamicShadowCasters();
}

void DynamicShadowCaster::InstantiateDynamicShadowCasters() {
  // InstantiateShadowCasterAsChildren() dereferences the template without a test of its own.
  if (!_baseTemplate) return;
  if (CombinedCaster) InstantiateShadowCasterAsChildren(CombinedCaster);
  for (const Ref<Renderer>& source : _opaqueCasters)
    if (source) InstantiateShadowCasterOf(*source);
  for (const Ref<Renderer>& source : _transparentCasters) {
    if (!source) continue;
    Renderer& caster = InstantiateShadowCasterOf(*source);
    // If the source has no material, the caster keeps the one from the template.
    if (source->sharedMaterial()) caster.setSharedMaterial(source->sharedMaterial());
  }
}

Renderer& DynamicShadowCaster::InstantiateShadowCasterAsChildren(Ref<Mesh> mesh) {
  SceneObject& instance = instantiate(*_baseTemplate, &object());
  _casterInstances.emplace_back(&instance);
  auto& caster = GameObjectExtensions::GetOrAddComponent<Renderer>(instance);
  caster.mesh = std::move(mesh);
  return caster;
}

// Copies the source's local rotation and scale, so the parents of both need the same rotation and scale.
Renderer& DynamicShadowCaster::InstantiateShadowCasterOf(const Renderer& source) {
  Renderer& caster = InstantiateShadowCasterAsChildren(source.mesh);
  caster.solids = source.solids;
  caster.transform().setPosition(source.transform().position());
  caster.transform().setLocalRotation(source.transform().localRotation());
  caster.transform().setLocalScale(source.transform().localScale());
  return caster;
}

void DynamicShadowCaster::ClearCasterInstances() {
  // The exchange empties the member before anything is destroyed, so the loop runs over a list
  // that nothing else can change. Instances that are already gone are skipped.
  for (const Ref<SceneObject>& instance : std::exchange(_casterInstances, {}))
    if (instance) instance->destroy();
}

void DynamicShadowCaster::onDestroyed() {
  RoomContextOperator::onDestroyed();
  ClearCasterInstances();
}

}  // namespace Tessarin
