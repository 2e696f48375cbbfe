#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

// A widget that keeps pointing at something.
class ITrackingObject {
 public:
  Event<> OnShouldHideTrackingObject;

  virtual void UpdatePosition() = 0;
  virtual void UpdateVisibility() = 0;
  virtual void SetObjectToFollow(Ref<SceneObject> objectToFollow) = 0;  // May be null.
  virtual void SetVisibility(bool isVisible) = 0;

 protected:
  ~ITrackingObject() = default;
};

struct TrackableFields {
  Ref<Component> _trackingObjectTemplate;  // What the mission instantiates to point at it; may be null.
};

// Something that the player is guided to: an objective, an interactive object, an enemy. Without a tracking object
// the calls do nothing.
class Trackable : public BridgedComponent, protected TrackableFields {
 public:
  const Ref<Component>& GetTrackingObjectTemplate() const { return _trackingObjectTemplate; }
  void SetTrackingObject(Ref<ITrackingObject> trackingObject) { _trackingObject = std::move(trackingObject); }

  void SetObjectToTrack(Ref<SceneObject> objectToTrack);
  void SetIsTrackingObjectEnabled(bool isEnabled);

  // This component and that of the tracking object; both scene objects stay.
  virtual void DestroyTrackable();

 protected:
  Ref<ITrackingObject> _trackingObject;
};

}  // namespace Tessarin
