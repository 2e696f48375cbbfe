/*
 * Forwards physics contacts of a collider, by default the one on the same object, after turning it
 * into a trigger on the zones' own layer.
 */
#include "Game/Missions/Interactive/TriggerZone.h"

#include "Utilities/Scene/Layers.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::TriggerZone, engine::Component, Tessarin::TriggerZoneFields>;

namespace Tessarin {

void TriggerZone::validate() {
  if (!_collider) _collider = object().find<Collider>();
}

void TriggerZone::onCreated() {
  if (!_collider) return;
  _collider->setTrigger(true);
  _collider->object().setLayer(LayerIds::TriggerZone);
}

}  // namespace Tessarin
