#include "Game/Missions/BossFight/BossFightCamera.h"

#include "Game/Characters/BossCharacter.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/camera/RigCamera.h"
#include "engine/frame/Loop.h"

template struct reflect::Class<Tessarin::BossFightCamera, engine::Component, Tessarin::BossFightCameraFields>;

namespace Tessarin {

void BossFightCamera::onStart() {
  _camera = object().find<RigCamera>();
  if (_camera && _camera->framing) _offset = _camera->framing->offset;
}

void BossFightCamera::onUpdate() {
  if (!_camera || !_camera->framing) return;
  _shift = moveTowards(_shift, FindShift(), _speed * Loop::delta());
  _camera->framing->offset = _offset + _shift;
}

Vec3 BossFightCamera::FindShift() const {
  const BossCharacter* boss = _bossFight ? _bossFight->GetBoss().get() : nullptr;
  if (!boss || !boss->object().active() || !_camera->follow) return {};
  const Vec3 way = MathUtils::X0Z(boss->transform().position() - _camera->follow->position());
  const float length = way.length();
  if (length == 0) return {};
  const float farthest = _bossFight->IsFightActive() ? _farthest : _farthestWhileHeLeaves;
  return way * (std::min(length * _share, farthest) / length);
}

}  // namespace Tessarin
