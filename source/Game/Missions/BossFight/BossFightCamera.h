#pragma once
#include "engine/camera/RigCamera.h"

namespace Tessarin {

class BossFightController;

// Distances are in metres on the ground.
struct BossFightCameraFields {
  Ref<BossFightController> _bossFight;
  // How far the picture moves from the hero to the boss. At 0.5 its middle lies between them.
  float _share = 0.4f;
  float _farthest = 4.5f;
  float _farthestWhileHeLeaves = 6;  // Between two areas, and after the last one.
  float _speed = 7;                  // In metres per second.
  // Two corners of the part of the screen in which the hero's feet stay. The displays lie around it. The lower left
  // corner of the screen is 0, 0.
  Vec2 _lowestPlace{0.25f, 0.28f}, _highestPlace{0.73f, 0.64f};
};

// Beside a RigCamera that frames the hero. It keeps the boss in the picture too, below the displays at its top, and
// shows how he leaves. The hero stays clear of the displays, even where the picture then reaches beyond the room.
class BossFightCamera : public RigExtension, BossFightCameraFields {
 public:
  // It has the last word, so it stands behind the camera's other extensions.
  void afterStage(const RigCamera& camera, RigStage stage, CameraState& state, float seconds) override;

 protected:
  void onStart() override;
  void onUpdate() override;

 private:
  Vec3 FindShift() const;

  Ref<RigCamera> _camera;
  Vec3 _offset, _shift;
  float _hold = 1;  // At 0 the hero may leave the picture, as he does in the helicopter.
};

}  // namespace Tessarin
