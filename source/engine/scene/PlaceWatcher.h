#pragma once

namespace engine {

// Hears of changes to the object that it watches (SceneObject::watch) and to the objects above that one. It is
// called in the middle of the change, so it may only take note and must not change any object.
class PlaceWatcher {
 public:
  virtual void onPlaceChanged() = 0;      // Position, rotation, scale or layer may be different.
  virtual void onAncestorsChanged() = 0;  // The object or one above it got another parent.

 protected:
  ~PlaceWatcher() = default;
};

}  // namespace engine
