/*
 * At the final stage, the camera's height is fixed, and the ground it then sees is worked out from
 * its tilt and field of view. The edges of that ground shrink the box to the range left for the
 * position, into which x and z are moved.
 */
#include "Game/Presentation/Cameras/AngledViewPlaneConfiner.h"

#include "engine/scene/Transform.h"

template struct reflect::Class<Tessarin::AngledViewPlaneConfiner, engine::Component,
                               Tessarin::AngledViewPlaneConfinerFields>;

namespace Tessarin {
namespace {

// Returns the distance to move, not the new value. A range turned inside out, where std::clamp
// would be undefined, gives its middle: 5 in the range 3 to -3 yields -5.
float GetCorrectionIntoRange(float value, float lowest, float highest) {
  return (highest < lowest ? (lowest + highest) / 2 : std::clamp(value, lowest, highest)) - value;
}

float TanOfDegrees(float degrees) { return std::tan(toRadians(degrees)); }

}  // namespace

void AngledViewPlaneConfiner::afterStage(const RigCamera& camera, RigStage stage, CameraState& state, float) {
  if (stage != RigStage::Final || !ViewPlane || !camera.framing) return;
  const Bounds plane = ViewPlane->bounds();
  const Vec3 position = state.correctedPosition();
  const float height = camera.framing->distance;
  state.positionCorrection.y += height - position.y + plane.min().y;

  // Both angles are measured from straight down.
  const float tilt = 90 - transform().rotation().eulerAngles().x;
  const float halfView = state.fieldOfView / 2;
  if (std::abs(tilt) + halfView >= 90) return;

  const float groundAhead = height * TanOfDegrees(tilt + halfView);
  // Negative once the whole view lies ahead: height 10, tilt 30 and half view 20 give 10 *
  // tan(-10), about -1.8.
  const float groundBehind = height * TanOfDegrees(halfView - tilt);
  // Measured at the far edge, where the view is widest.
  const float halfWidth =
      state.aspect * std::cos(toRadians(tilt)) * (groundAhead - height * TanOfDegrees(tilt));
  const Vec3 offset = position - plane.center, room = plane.extents;
  state.positionCorrection.x += GetCorrectionIntoRange(offset.x, halfWidth - room.x, room.x - halfWidth);
  state.positionCorrection.z += GetCorrectionIntoRange(offset.z, groundBehind - room.z, room.z - groundAhead);
}

}  // namespace Tessarin
