#pragma once
#include "engine/scene/Component.h"

namespace engine {

class Camera;

struct CanvasFields {
  // Its id, and its place in the drawing order: a higher one lies on top. A canvas below another one is on that
  // one's layer, unless it names its own.
  std::optional<std::int32_t> sortingLayer_;
  Vec2 referenceSize_{1920, 1080};  // of the screen that it was designed for
  Ref<Camera> camera_;
};

// What screens are drawn on. The outermost canvas of a tree fills the screen with its Rectangle, and is scaled
// so that at least its reference size fits. Below one that is switched off nothing is seen or touched.
class Canvas : public Component, CanvasFields {
 public:
  std::int32_t sortingLayerId() const;
  std::int32_t sortingLayerValue() const;
  float scaleFactor() const;  // pixels for one of its units

  const Ref<Camera>& camera() const { return camera_; }
  void setCamera(Ref<Camera> camera) { camera_ = std::move(camera); }
};

}  // namespace engine
