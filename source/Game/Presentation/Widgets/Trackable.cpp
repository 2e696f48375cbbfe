/*
 * Passes the target and the visibility on to an optional tracking object, and ends both components
 * together.
 */
#include "Game/Presentation/Widgets/Trackable.h"

template struct reflect::Class<Tessarin::Trackable, engine::Component, Tessarin::TrackableFields>;

namespace Tessarin {

void Trackable::SetObjectToTrack(Ref<SceneObject> objectToTrack) {
  if (_trackingObject) _trackingObject->SetObjectToFollow(std::move(objectToTrack));
}

void Trackable::SetIsTrackingObjectEnabled(bool isEnabled) {
  if (_trackingObject) _trackingObject->SetVisibility(isEnabled);
}

void Trackable::DestroyTrackable() {
  // ITrackingObject is not a Component, so the cast looks for one in the same instance. It gives
  // null if there is no tracking object.
  if (auto* component = dynamic_cast<Component*>(_trackingObject.get())) component->destroy();
  destroy();
}

}  // namespace Tessarin
