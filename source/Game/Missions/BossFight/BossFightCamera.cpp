/*
 * Moves the camera's framing from the hero towards the boss, then corrects the camera's final
 * state so that the hero stays within a rectangle of the screen. onUpdate sets the framing offset,
 * and afterStage measures where the hero ends up and adds only the correction that is still
 * needed.
 */
#include "Game/Missions/BossFight/BossFightCamera.h"

#include "Game/Characters/BossCharacter.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/BossFight/EvacuationByHelicopterSequence.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/frame/Loop.h"

template struct reflect::Class<Tessarin::BossFightCamera, engine::RigExtension,
                               Tessarin::BossFightCameraFields>;

namespace Tessarin {

void BossFightCamera::onStart() {
  _camera = object().find<RigCamera>();
  // Kept so that each update adds the shift to the original offset and not to its own last result.
  if (_camera && _camera->framing) _offset = _camera->framing->offset;
}

void BossFightCamera::onUpdate() {
  if (!_camera || !_camera->framing) return;
  _shift = moveTowards(_shift, FindShift(), _speed * Loop::delta());
  _camera->framing->offset = _offset + _shift;
}

void BossFightCamera::afterStage(const RigCamera& camera, RigStage stage, CameraState& state, float seconds) {
  if (stage != RigStage::Final || !camera.follow) return;
  const bool isFlownOut = _bossFight && _bossFight->GetEvacuationByHelicopterSequence()->IsPlaying();
  // Changes by 1 per second, so the correction fades within a second instead of jumping.
  _hold = moveTowards(_hold, isFlownOut ? 0 : 1, seconds);
  const Vec3 way = camera.follow->position() - state.correctedPosition();
  const Vec3 up = state.rotation * Vec3::up, forward = state.rotation * Vec3::forward;
  const float halfHeight = std::tan(toRadians(state.fieldOfView) / 2);

  // The camera moves over the ground until he is seen at the nearest free place.
  const float height = dot(way, up) / (dot(way, forward) * halfHeight) / 2 + 0.5f;
  // Turns the clamped height back into a slope from the middle of the view: 0.1 is raised to 0.28,
  // which gives -0.44 times halfHeight.
  const float slope = (std::clamp(height, _lowestPlace.y, _highestPlace.y) * 2 - 1) * halfHeight;
  // The distance in z at which the hero has that slope. Only y and z enter into it, so the camera
  // must not be turned sideways.
  const float ahead = way.y * (slope * forward.y - up.y) / (up.z - slope * forward.z);
  state.positionCorrection.z += (way.z - ahead) * _hold;

  // Measured at the depth that the hero has after the move along z, since the visible width grows
  // with the depth.
  const float halfWidth = halfHeight * state.aspect * (way.y * forward.y + ahead * forward.z);
  const float aside =
      std::clamp(way.x, (_lowestPlace.x * 2 - 1) * halfWidth, (_highestPlace.x * 2 - 1) * halfWidth);
  state.positionCorrection.x += (way.x - aside) * _hold;
}

Vec3 BossFightCamera::FindShift() const {
  const BossCharacter* boss = _bossFight ? _bossFight->GetBoss().get() : nullptr;
  if (!boss || !boss->object().active() || !_camera->follow) return {};
  const Vec3 way = MathUtils::X0Z(boss->transform().position() - _camera->follow->position());
  const float length = way.length();
  if (length == 0) return {};
  const float farthest = _bossFight->IsFightActive() ? _farthest : _farthestWhileHeLeaves;
  // With the defaults, a boss 10 metres away shifts the picture by 4. At 15 metres it would be 6,
  // but a fight limits it to 4.5.
  return way * (std::min(length * _share, farthest) / length);
}

}  // namespace Tessarin
