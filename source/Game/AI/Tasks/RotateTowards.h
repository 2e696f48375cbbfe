#pragma once
#include "Game/AI/Tasks/AIContext.h"
#include "Game/AI/Tasks/FacingDelegates.h"
#include "Game/AI/Tasks/TasksWithTarget.h"

namespace Tessarin {

class CharacterBase;

// Angles are in degrees. Turning speeds are per tick, not per second.
struct RotateTowardsFields {
  SharedFloat DegreesOffset;  // Added to the rotation around the vertical axis.
  // Replaces _maxLookAtRotationDelta if it is above 0.
  SharedFloat SharedMaxLookAtRotationDelta;
  Ref<RotateTowardsDelegateBase> _facingDelegate;  // If null, the character faces the target.
  float _rotationEpsilon = 0.5f;  // The task succeeds when the remaining angle is smaller than this.
  float _maxLookAtRotationDelta = 1;
  bool _alwaysRotate = false;  // The task never succeeds and keeps rotating until its branch ends.
};

// Rotates the character. Its orientation behaviour and its agent don't rotate it meanwhile. Fails if the
// target is not valid.
class RotateTowards : public ActionWithTarget, RotateTowardsFields {
 protected:
  void onAwake() override;
  void onStart() override;
  TreeStatus onUpdate() override;
  void onEnd() override;
  virtual const SceneObject* GetTargetedObject() const { return Target.get().get(); }

 private:
  Ref<CharacterBase> _character;
  FaceTargetDelegate _defaultDelegate;
  bool _wasOrientationBehaviourActiveOnStart = false;
};

struct RotateTowardsHeroFields {
  SharedAIContext AIContext;
};

// Faces the hero instead of the target, which must be valid all the same.
class RotateTowardsHero : public RotateTowards, RotateTowardsHeroFields {
 protected:
  const SceneObject* GetTargetedObject() const override;
};

}  // namespace Tessarin
