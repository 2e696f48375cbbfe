/*
 * Links a camera confiner to the collider on its own object, both when its fields are validated
 * and when it is created.
 */
#include "Game/Missions/Room/CameraConfiner.h"

#include "Utilities/Scene/ComponentLinks.h"
#include "engine/physics/Collider.h"

template struct reflect::Class<Tessarin::CameraConfiner, Tessarin::BridgedComponent,
                               Tessarin::CameraConfinerFields>;

namespace Tessarin {

void CameraConfiner::validate() { LinkIfPresent(*this, _collider); }

void CameraConfiner::onCreated() {
  BridgedComponent::onCreated();
  LinkIfPresent(*this, _collider);
}

}  // namespace Tessarin
