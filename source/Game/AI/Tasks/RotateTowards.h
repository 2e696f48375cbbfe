#pragma once
#include "Game/AI/Tasks/AIContext.h"
#include "Game/AI/Tasks/FacingDelegates.h"
#include "Game/AI/Tasks/TasksWithTarget.h"

namespace Tessarin {

class CharacterBase;

// Angles are degrees. The turning speeds count per tick, not per second.
struct RotateTowardsFields {
  SharedFloat DegreesOffset;  // Added to the facing, about the vertical axis.
  // When it is above 0 it takes the place of _maxLookAtRotationDelta.
  SharedFloat SharedMaxLookAtRotationDelta;
  Ref<RotateTowardsDelegateBase> _facingDelegate;  // Without one it faces the target.
  float _rotationEpsilon = 0.5f;                   // It succeeds once it is closer than this.
  float _maxLookAtRotationDelta = 1;
  bool _alwaysRotate = false;  // It never succeeds, and keeps turning until its branch ends.
};

// Turns the character, which meanwhile neither its orientation behaviour nor its agent does. It fails when the target
// is not valid.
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

// Turns to the hero in place of the target, which still has to be valid.
class RotateTowardsHero : public RotateTowards, RotateTowardsHeroFields {
 protected:
  const SceneObject* GetTargetedObject() const override;
};

}  // namespace Tessarin
