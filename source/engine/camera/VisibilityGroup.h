#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

class Camera;

// Watches which of some fixed spheres a camera sees, once in each frame after the rig has placed the camera.
// It works for as long as it exists; without its camera nothing changes.
class VisibilityGroup : public Tracked {
 public:
  struct Sphere {
    Vec3 center;
    float radius = 1;
  };
  VisibilityGroup(Ref<Camera> camera, std::vector<Sphere> spheres);

  // Passes the index of a sphere and whether it is visible now. All spheres begin invisible, so the first
  // frame reports each one that can be seen.
  Event<int, bool> onChanged;

 private:
  static void updateAll();
  std::vector<std::pair<int, bool>> findChanges();

  static const LoopHook atFrame_;
  Ref<Camera> camera_;
  std::vector<Sphere> spheres_;
  std::vector<bool> visible_;
};

}  // namespace engine
