#pragma once
#include "engine/scene/SceneObject.h"

namespace Tessarin {

struct SmoothDampToTargetTransformFields {
  float _motionDuration = 0;  // The smoothing time, in seconds.
};

// Moves its object smoothly to the world position of another one, and stops there.
class SmoothDampToTargetTransform : public Component, SmoothDampToTargetTransformFields {
 public:
  // A coordinate that doesn't follow the target moves to 0.
  void SetTarget(Ref<Transform> target, bool followX, bool followY, bool followZ);

 protected:
  void onUpdate() override;

 private:
  Ref<Transform> _targetTransform;  // Null while the object doesn't move.
  Vec3 _axes;
  Vec3 _velocity;
};

}  // namespace Tessarin
