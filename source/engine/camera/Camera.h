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
// A point of its picture is told in pixels ("screen") or as a fraction of the picture ("viewport"); both begin
// at the bottom left.
class Camera : public Component, CameraFields {
 public:
  // The first active and enabled camera that is marked as main, or null. One in the active scene comes before those of
  // other scenes, so a scene that is loaded over another one hides that one's world.
  static Camera* main();
  void setMain(bool main) { main_ = main; }

  // A bit for each layer whose objects it sees; with 0 it draws nothing.
  std::uint32_t layerMask() const { return layerMask_; }
  void setLayerMask(std::uint32_t mask) { layerMask_ = mask; }
  bool sees(const SceneObject& object) const;
  Color background() const { return background_; }
  void setBackground(Color color) { background_ = color; }

  float fieldOfView() const { return fieldOfView_; }  // Vertical, in degrees.
  void setFieldOfView(float degrees) { fieldOfView_ = degrees; }
  static float aspect();  // The picture's width divided by its height.

  // A bit for each layer whose objects may hear of touches. Only remembered: no camera tells objects of touches
  // yet, and canvases don't depend on it.
  std::uint32_t eventMask() const { return eventMask_; }
  void setEventMask(std::uint32_t mask) { eventMask_ = mask; }

  // Its z is the depth in front of the camera. What lies behind the camera has a negative one, and a mirrored
  // place that may well be inside the picture.
  Vec3 worldToViewport(Vec3 point) const;
  Vec3 viewportToWorld(Vec3 point) const;  // Its z is the depth too.
  Vec3 worldToScreen(Vec3 point) const;
  Vec3 screenToWorld(Vec3 point) const;
  static Vec2 screenToViewport(Vec2 point);
  static Vec2 screenSize();  // Pixels.

  // From the camera through a point of the picture.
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
