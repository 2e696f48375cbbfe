/*
 * Turns a character a little on each update until it matches the rotation that a facing delegate
 * computes. onStart switches off the other systems that would turn the character, and onEnd hands
 * control back, so the two must stay paired. The hero variant inherits this whole course and
 * changes only the object that the delegate receives.
 */
#include "Game/AI/Tasks/RotateTowards.h"

#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/Characters/Hero.h"

template struct reflect::Class<Tessarin::RotateTowards, Tessarin::ActionWithTarget,
                               Tessarin::RotateTowardsFields>;
template struct reflect::Class<Tessarin::RotateTowardsHero, Tessarin::RotateTowards,
                               Tessarin::RotateTowardsHeroFields>;

namespace Tessarin {

void RotateTowards::onAwake() {
  _character = object().find<CharacterBase>();
  if (!_facingDelegate) _facingDelegate = &_defaultDelegate;
}

void RotateTowards::onStart() {
  OrientationBehaviour& orientation = *_character->GetOrientationBehaviour();
  // Must be read before the next line switches the behaviour off, because onEnd restores this
  // value. A behaviour that was inactive before the task stays inactive after it.
  _wasOrientationBehaviourActiveOnStart = orientation.IsActive();
  orientation.SetIsActive(false);
  _character->GetMovementBehaviour()->SetAutoRotationActive(false);
}

TreeStatus RotateTowards::onUpdate() {
  if (!IsTargetedCharacterValid()) return TreeStatus::Failure;
  const Quaternion current = transform().rotation();
  const Quaternion desired = _facingDelegate->ComputeRotation(transform(), GetTargetedObject(),
                                                              *_character->GetMovementBehaviour()) *
                             Quaternion::about(Vec3::up, DegreesOffset.get());
  // Success leaves the small rest unturned: with an epsilon of 0.5, a remaining angle of 0.4 ends
  // the task without another step.
  if (angleBetween(current, desired) < _rotationEpsilon && !_alwaysRotate) return TreeStatus::Success;

  const float sharedStep = SharedMaxLookAtRotationDelta.get();
  transform().setRotation(
      turnTowards(current, desired, sharedStep > 0 ? sharedStep : _maxLookAtRotationDelta));
  return TreeStatus::Running;
}

void RotateTowards::onEnd() {
  _character->GetOrientationBehaviour()->SetIsActive(_wasOrientationBehaviourActiveOnStart);
  _character->GetMovementBehaviour()->SetAutoRotationActive(true);
}

const SceneObject* RotateTowardsHero::GetTargetedObject() const {
  const auto& context = AIContext.get();
  return context && context->Hero ? &context->Hero->object() : nullptr;
}

}  // namespace Tessarin
