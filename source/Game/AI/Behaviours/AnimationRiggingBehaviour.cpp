/*
 * Finds the model's transform and turns it in each frame towards a roll that callers set, at a
 * limited speed, so that the lean builds up gradually.
 */
#include "Game/AI/Behaviours/AnimationRiggingBehaviour.h"

template struct reflect::Class<Tessarin::AnimationRiggingBehaviour, engine::Component,
                               Tessarin::AnimationRiggingBehaviourFields>;

namespace Tessarin {

void AnimationRiggingBehaviour::validate() {
  if (_model) return;
  if (SceneObject* model = object().findChild(_modelName, Letters::IgnoreCase)) _model = &model->transform();
}

void AnimationRiggingBehaviour::SetNormalizedRoll(float zRoll, float zRollDegreesPerSecond) {
  TargetedZRoll = zRoll;
  ZRollDegreesPerSecond = zRollDegreesPerSecond;
}

void AnimationRiggingBehaviour::onUpdate() {
  if (!_model) return;
  constexpr float kZRollDegreeAngleMultiplier = -180;
  // A positive roll becomes a negative angle around the forward axis: 0.25 gives -45 degrees.
  const Quaternion goal = Quaternion::about(Vec3::forward, TargetedZRoll * kZRollDegreeAngleMultiplier);
  _model->setLocalRotation(turnTowards(_model->localRotation(), goal, ZRollDegreesPerSecond * Loop::delta()));
}

}  // namespace Tessarin
