#pragma once
#include "engine/camera/RigCamera.h"
#include "engine/physics/Collider.h"

namespace Tessarin {

struct AngledViewPlaneConfinerFields {
  Ref<BoxCollider> ViewPlane;  // Laid over the room's floor. Without one the camera is free.
};

// Keeps the ground that a camera looking down at an angle sees inside a box, and holds the camera at its framing
// distance above the bottom of that box. In a box that is smaller than the view, the view is centred.
//
// A camera without framing is left alone. One that sees the horizon gets only its height.
class AngledViewPlaneConfiner : public RigExtension, public AngledViewPlaneConfinerFields {
 public:
  void afterStage(const RigCamera& camera, RigStage stage, CameraState& state, float seconds) override;
};

}  // namespace Tessarin
