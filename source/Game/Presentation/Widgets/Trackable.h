#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

// A widget that points at an object.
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
  // The mission creates an instance, which points at the object. May be null.
  Ref<Component> _trackingObjectTemplate;
};

// An object that is shown to the player, such as an objective, an interactive object or an enemy. Without a
// tracking object the functions do nothing.
class Trackable : public BridgedComponent, protected TrackableFields {
 public:
  const Ref<Component>& GetTrackingObjectTemplate() const { return _trackingObjectTemplate; }
  void SetTrackingObject(Ref<ITrackingObject> trackingObject) { _trackingObject = std::move(trackingObject); }

  void SetObjectToTrack(Ref<SceneObject> objectToTrack);
  void SetIsTrackingObjectEnabled(bool isEnabled);

  // Destroys this component and that of the tracking object, but not their scene objects.
  virtual void DestroyTrackable();

 protected:
  Ref<ITrackingObject> _trackingObject;
};

}  // namespace Tessarin
