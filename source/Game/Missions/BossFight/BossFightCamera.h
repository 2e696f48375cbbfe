#pragma once
#include "engine/maths/Vec3.h"
#include "engine/scene/Component.h"

namespace engine {
class RigCamera;
}

namespace Tessarin {

class BossFightController;

// Distances are in metres on the ground.
struct BossFightCameraFields {
  Ref<BossFightController> _bossFight;
  float _share =
      0.4f;  // How far the picture moves from the hero to the boss: 0.5 puts its middle between them.
  float _farthest = 4.5f;
  float _farthestWhileHeLeaves = 6;  // Between two areas, and after the last one.
  float _speed = 7;                  // In metres per second.
};

// Beside a RigCamera that frames the hero. It keeps the boss in the picture too, below the displays at its top, and
// shows how he leaves.
class BossFightCamera : public Component, BossFightCameraFields {
 protected:
  void onStart() override;
  void onUpdate() override;

 private:
  Vec3 FindShift() const;

  Ref<RigCamera> _camera;
  Vec3 _offset, _shift;
};

}  // namespace Tessarin
