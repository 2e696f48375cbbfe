#pragma once
#include "engine/camera/RigCamera.h"
#include "engine/physics/Collider.h"

namespace Tessarin {

struct AngledViewPlaneConfinerFields {
  Ref<BoxCollider> ViewPlane;  // Covers the room's floor. If null, the camera's position is not limited.
};

// Limits the ground that an inclined camera sees to a box, and keeps the camera at its framing distance above
// the bottom of the box. If the box is smaller than the view, the view is centred.
//
// A camera without framing is not changed. For a camera that sees the horizon, only the height is set.
class AngledViewPlaneConfiner : public RigExtension, public AngledViewPlaneConfinerFields {
 public:
  void afterStage(const RigCamera& camera, RigStage stage, CameraState& state, float seconds) override;
};

}  // namespace Tessarin
