#pragma once

namespace Tessarin {

struct AnimationRiggingBehaviourFields {
  Ref<Transform> _model;  // If null, the first child with the following name, ignoring case.
  Text _modelName = "Model";
};

// Rolls a character's model around its forward axis, so that it leans into turns.
class AnimationRiggingBehaviour : public Component, AnimationRiggingBehaviourFields {
 public:
  float TargetedZRoll = 0;  // 1 is half a turn.
  float ZRollDegreesPerSecond = 180;

  void SetNormalizedRoll(float zRoll, float zRollDegreesPerSecond);

 protected:
  void validate() override;
  void onUpdate() override;
};

}  // namespace Tessarin
