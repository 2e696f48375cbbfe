#include "View/Widgets/SmoothDampToTargetTransform.h"

template struct reflect::Class<Tessarin::SmoothDampToTargetTransform, engine::Component,
                               Tessarin::SmoothDampToTargetTransformFields>;

namespace Tessarin {

void SmoothDampToTargetTransform::SetTarget(Ref<Transform> target, bool followX, bool followY, bool followZ) {
  _targetTransform = std::move(target);
  _axes = {followX ? 1.0f : 0.0f, followY ? 1.0f : 0.0f, followZ ? 1.0f : 0.0f};
}

void SmoothDampToTargetTransform::onUpdate() {
  if (!_targetTransform) return;
  const Vec3 goal = scaled(_targetTransform->position(), _axes);
  const Vec3 position = smoothDamp(transform().position(), goal, _velocity, _motionDuration, Loop::delta());
  transform().setPosition(position);
  if ((goal - position).squaredLength() < epsilon) _targetTransform = nullptr;
}

}  // namespace Tessarin
