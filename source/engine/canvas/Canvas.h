#pragma once
#include "engine/camera/Camera.h"
#include "engine/maths/Vec2.h"
#include "engine/scene/Component.h"

namespace engine {

class Graphic;

// Where an outermost canvas stands. The last two are for widgets in the world: they keep their own size and their
// place in metres, and show where the camera sees them, over everything that a Renderer draws.
enum class CanvasSpace : std::uint8_t {
  Screen,
  Pinned,  // Only its position counts. It stays upright, and its units are those of a screen: health bars, numbers.
  World  // It lies in its object's x-y plane, and is turned and scaled with it: arrows on the floor.
};

// Where the origin of an object's x-y plane lies on the screen, and one unit along each axis, in pixels.
struct ScreenFrame {
  Vec2 origin, x, y;

  Vec2 toScreen(Vec2 point) const { return origin + x * point.x + y * point.y; }
  Vec2 toLocal(Vec2 screenPoint) const;  // Returns the origin when the plane is seen exactly from its edge.
};

struct CanvasFields {
  CanvasSpace space_ = CanvasSpace::Screen;
  // The layer's id, and its place in the drawing order: a higher one lies on top. When it is absent, a canvas
  // below another one is on that one's layer.
  std::optional<std::int32_t> sortingLayer_;
  std::optional<std::int32_t> sortingOrder_;  // The order within a layer; absent as above.
  Vec2 referenceSize_{1920, 1080};            // The screen size that the canvas was designed for.
  Ref<Camera> camera_;
  float planeDistance_ = 100;  // From the camera.
};

// What screens are drawn on. The outermost canvas of a tree fills the screen with its Rectangle, and is scaled
// so that at least its reference size fits. Below one that is switched off nothing is seen or touched.
//
// Things are drawn by layer and sorting order; among equals parents before children, and the last child on top. On
// the screen, the camera and the distance from it are only remembered: they don't change where things are.
class Canvas : public Component, CanvasFields {
 public:
  std::int32_t sortingLayerId() const;
  std::int32_t sortingLayerValue() const { return sortingLayerId(); }
  void setSortingLayer(std::int32_t id) { sortingLayer_ = id; }
  std::int32_t sortingOrder() const;
  void setSortingOrder(std::int32_t order) { sortingOrder_ = order; }
  float scaleFactor() const;  // Pixels per canvas unit.
  static Vec2 pixelSize() { return Camera::screenSize(); }

  const Ref<Camera>& camera() const { return camera_; }
  void setCamera(Ref<Camera> camera) { camera_ = std::move(camera); }
  void setPlaneDistance(float distance) { planeDistance_ = distance; }

  // Returns the outermost canvas on or above the object if it stands in the world, else null.
  static const Canvas* inWorldAround(const SceneObject& object);
  // For a canvas in the world: whether its own camera sees it, or without one the main camera.
  bool isInView() const;
  ScreenFrame frameOf(const Transform& part) const;

  const Canvas* outer() const;  // Returns the next canvas above it, or null.
  // Returns the enabled top-level canvases, the most recent one last.
  static std::vector<Canvas*> outermost();
  // Returns the graphics of all canvases that pass the test, in the order in which they are drawn.
  static std::vector<Graphic*> graphicsAsDrawn(const std::function<bool(const Graphic&)>& test);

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
  const Camera* viewer() const { return camera_ ? camera_.get() : Camera::main(); }

  static const LoopHook followScreen;
  Vec2 filledScreen_;
  // Where it stood before it filled the screen. Pools need that, as they create objects as roots and put them
  // on a canvas later.
  std::optional<Placement> ownPlacement_;
};

}  // namespace engine
