#pragma once
#include "engine/camera/Camera.h"
#include "engine/maths/Vec2.h"
#include "engine/scene/Component.h"

namespace engine {

struct CanvasFields {
  // Its id, and its place in the drawing order: a higher one lies on top. A canvas below another one is on that
  // one's layer, unless it names its own.
  std::optional<std::int32_t> sortingLayer_;
  Vec2 referenceSize_{1920, 1080};  // The screen size that the canvas was designed for.
  Ref<Camera> camera_;
};

// What screens are drawn on. The outermost canvas of a tree fills the screen with its Rectangle, and is scaled
// so that at least its reference size fits. Below one that is switched off nothing is seen or touched.
//
// Things are drawn by layer; within a layer parents before children, and the last child on top. The camera is only
// remembered: it doesn't change where they are.
class Canvas : public Component, CanvasFields {
 public:
  std::int32_t sortingLayerId() const;
  std::int32_t sortingLayerValue() const { return sortingLayerId(); }
  float scaleFactor() const;  // Pixels per canvas unit.

  const Ref<Camera>& camera() const { return camera_; }
  void setCamera(Ref<Camera> camera) { camera_ = std::move(camera); }

  const Canvas* outer() const;              // the next one above it, or null
  static std::vector<Canvas*> outermost();  // The enabled top-level canvases, the most recent one last.

 protected:
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onParentChanged(Keep) override;

 private:
  struct Placement {
    Vec2 sizeDelta, anchoredPosition;
    Vec3 scale;
  };
  void fillScreen();

  static const LoopHook followScreen;
  Vec2 filledScreen_;
  // From before it filled the screen: a pool makes its objects as roots, and puts them on a canvas then.
  std::optional<Placement> ownPlacement_;
};

}  // namespace engine
