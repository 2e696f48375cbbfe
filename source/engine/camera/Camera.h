#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Ray.h"
#include "engine/maths/Vec2.h"
#include "engine/scene/Component.h"

namespace engine {

struct CameraFields {
  float fieldOfView_ = 60;
  bool main_ = false;
  std::uint32_t layerMask_ = ~0U;
  Color background_{0.04f, 0.06f, 0.11f};
};

// Looks along its object's forward direction. The main camera shows what it sees on the whole screen, under the
// canvases; any other one is seen only through a CameraView.
//
// Points of its picture are given in pixels ("screen") or as a fraction of the picture ("viewport"). Both
// start at the bottom left.
class Camera : public Component, CameraFields {
 public:
  // Returns the first active and enabled camera that is marked as main, or null. One in the active scene
  // comes before those of other scenes, so a scene that is loaded over another one hides that one's world.
  static Camera* main();
  void setMain(bool main) { main_ = main; }

  // One bit for each layer whose objects it shows; with 0 it draws nothing.
  std::uint32_t layerMask() const { return layerMask_; }
  void setLayerMask(std::uint32_t mask) { layerMask_ = mask; }
  bool sees(const SceneObject& object) const;
  Color background() const { return background_; }
  void setBackground(Color color) { background_ = color; }

  float fieldOfView() const { return fieldOfView_; }  // Vertical, in degrees.
  void setFieldOfView(float degrees) { fieldOfView_ = degrees; }
  static float aspect();  // The picture's width divided by its height.

  // One bit for each layer whose objects may receive touches. Only remembered: no camera passes touches to
  // objects yet, and canvases don't depend on it.
  std::uint32_t eventMask() const { return eventMask_; }
  void setEventMask(std::uint32_t mask) { eventMask_ = mask; }

  // Returns the depth in front of the camera as z. For a point behind the camera z is negative, and x and y
  // are mirrored, so they may well lie inside the picture.
  Vec3 worldToViewport(Vec3 point) const;
  Vec3 viewportToWorld(Vec3 point) const;  // The point's z is its depth in front of the camera.
  Vec3 worldToScreen(Vec3 point) const;
  Vec3 screenToWorld(Vec3 point) const;
  static Vec2 screenToViewport(Vec2 point);
  static Vec2 screenSize();  // Pixels.

  // Returns the ray from the camera through a point of the picture.
  Ray viewportRay(Vec2 point) const;
  Ray screenRay(Vec2 point) const { return viewportRay(screenToViewport(point)); }

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  Vec2 halfSize() const;  // Half the size of the picture at depth 1.

  std::uint32_t eventMask_ = ~0U;
};

}  // namespace engine
