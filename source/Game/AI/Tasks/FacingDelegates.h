#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

class MovementBehaviour;

// Calculates the direction for a RotateTowards task. Several tasks can share one.
class RotateTowardsDelegateBase : public Asset {
 public:
  // The target may be null.
  virtual Quaternion ComputeRotation(const Transform& agent, const SceneObject* target,
                                     const MovementBehaviour& movementBehaviour) const = 0;
};

// Faces the next corner of the path. Without a path the rotation is unchanged.
class FaceForwardDelegate : public RotateTowardsDelegateBase {
 public:
  Quaternion ComputeRotation(const Transform& agent, const SceneObject* target,
                             const MovementBehaviour& movementBehaviour) const override;
};

// Faces the target. Without one the rotation is unchanged. At the target's exact position it faces along the
// world's z axis.
class FaceTargetDelegate : public RotateTowardsDelegateBase {
 public:
  Quaternion ComputeRotation(const Transform& agent, const SceneObject* target,
                             const MovementBehaviour& movementBehaviour) const override;
};

struct SideStepDelegateFields {
  // A movement counts as sideways if its angle to the target's direction is between these values.
  float _minSideStepDegreeAngle = 80;
  float _maxSideStepDegreeAngle = 100;
  // The character keeps facing the target only if it faces it within this angle already.
  float _maxRotationForFacingDegreeAngle = 20;
};

// Faces the target while the character moves sideways, and otherwise the direction of its path.
class SideStepDelegate : public RotateTowardsDelegateBase, SideStepDelegateFields {
 public:
  Quaternion ComputeRotation(const Transform& agent, const SceneObject* target,
                             const MovementBehaviour& movementBehaviour) const override;
};

}  // namespace Tessarin
