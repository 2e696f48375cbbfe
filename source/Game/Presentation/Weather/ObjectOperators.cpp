/*
 * Applies the result of the conditions from RoomContextOperator to objects of a room, by switching
 * them on or off or by replacing a material. OverdrawOperator stands apart: it has its own entry
 * point and asks only the quality settings.
 */
#include "Game/Presentation/Weather/ObjectOperators.h"

#include "Data/Quality/ExtendedQualitySettings.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/rendering/Renderer.h"

template struct reflect::Class<Tessarin::ObjectEnabler, Tessarin::RoomContextOperator,
                               Tessarin::ObjectEnablerFields>;
template struct reflect::Class<Tessarin::ObjectDisabler, Tessarin::RoomContextOperator>;
template struct reflect::Class<Tessarin::MaterialOverrider, Tessarin::RoomContextOperator,
                               Tessarin::MaterialOverriderFields>;
template struct reflect::Class<Tessarin::OverdrawOperator, Tessarin::BridgedComponent,
                               Tessarin::OverdrawOperatorFields>;

namespace Tessarin {

void ObjectEnabler::ValidateRoomObject(const WeatherScenario* scenario, WeatherScenarioContainer*) {
  if (!_targetObjects.empty())
    GameObjectExtensions::SetAllActive(_targetObjects, AreConditionsRespected(scenario));
}

void ObjectDisabler::ValidateRoomObject(const WeatherScenario* scenario, WeatherScenarioContainer*) {
  // A null scenario counts as met, so it deactivates the object. Since the operator sits on the
  // object it switches off, reactivation depends on a later call from outside.
  object().setActive(!AreConditionsRespected(scenario));
}

void MaterialOverrider::ValidateRoomObject(const WeatherScenario* scenario, WeatherScenarioContainer*) {
  auto* renderer = object().find<Renderer>();
  // The conditions come last, so they are evaluated only if there is a renderer and a material to
  // give it.
  if (renderer && _newMaterial && AreConditionsRespected(scenario)) renderer->setSharedMaterial(_newMaterial);
}

void OverdrawOperator::ValidateOverdraw() {
  const ExtendedQualitySettings* quality =
      TessarinQualitySettingsManager::Instance().GetExtendedQualitySettings();
  // Without extended settings, overdraw counts as supported and the full version is shown.
  const bool isSupported = !quality || quality->SupportRenderOverdraw();
  GameObjectExtensions::SetAllActive(_disableOnOverdrawReduction, isSupported);
  // The two lists get opposite states. An object in both ends up with the state set here.
  GameObjectExtensions::SetAllActive(_enableOnOverdrawReduction, !isSupported);
}

}  // namespace Tessarin
