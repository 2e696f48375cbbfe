#pragma once

namespace engine {

// Is told of changes to the object that it watches (SceneObject::watch) and to the objects above it. It is
// called in the middle of the change, so it may only take note and must not change any object.
class PlaceWatcher {
 public:
  virtual void onPlaceChanged() = 0;      // The position, rotation, scale or layer may have changed.
  virtual void onAncestorsChanged() = 0;  // The object or one above it has got another parent.

 protected:
  ~PlaceWatcher() = default;
};

}  // namespace engine
