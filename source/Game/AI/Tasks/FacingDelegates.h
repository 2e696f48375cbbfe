#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

class MovementBehaviour;

// Says which way a character should face while a RotateTowards task turns it. Any number of tasks share one.
class RotateTowardsDelegateBase : public Asset {
 public:
  // The target may be null.
  virtual Quaternion ComputeRotation(const Transform& agent, const SceneObject* target,
                                     const MovementBehaviour& movementBehaviour) const = 0;
};

// Faces the next corner of its path. Without one it stays as it is.
class FaceForwardDelegate : public RotateTowardsDelegateBase {
 public:
  Quaternion ComputeRotation(const Transform& agent, const SceneObject* target,
                             const MovementBehaviour& movementBehaviour) const override;
};

// Faces the target. Without one it stays as it is; on the target's very spot it faces along the world's z axis.
class FaceTargetDelegate : public RotateTowardsDelegateBase {
 public:
  Quaternion ComputeRotation(const Transform& agent, const SceneObject* target,
                             const MovementBehaviour& movementBehaviour) const override;
};

struct SideStepDelegateFields {
  // A way that lies between these two angles from the target counts as sideways.
  float _minSideStepDegreeAngle = 80;
  float _maxSideStepDegreeAngle = 100;
  // A character that looks farther away from the target doesn't turn back.
  float _maxRotationForFacingDegreeAngle = 20;
};

// Keeps facing the target while it steps sideways, and otherwise faces its way.
class SideStepDelegate : public RotateTowardsDelegateBase, SideStepDelegateFields {
 public:
  Quaternion ComputeRotation(const Transform& agent, const SceneObject* target,
                             const MovementBehaviour& movementBehaviour) const override;
};

}  // namespace Tessarin
