#pragma once

namespace Tessarin {

class CharacterAbilityBehaviour;
class Hero;
class TargetingBehaviour;

// If null, those on the same object.
struct MeleeingBehaviourFields {
  Ref<Hero> _hero;
  Ref<TargetingBehaviour> _targetingBehaviour;
  Ref<CharacterAbilityBehaviour> _abilityBehaviour;
};

// Lets the hero hit a target that is close in front of him instead of shooting at it. The mission enables
// this while the shoot button is pressed.
class MeleeingBehaviour : public Component, MeleeingBehaviourFields {
 public:
  float MaxDegreeAngle = 60;  // The angle between the target and the direction that the hero faces.

  void EnableMeleeing() { _isMeleeingEnabled = true; }
  void DisableMeleeing() { _isMeleeingEnabled = false; }
  bool TryMeleeing();  // Returns whether a strike has started. Also called by this component in each frame.
  bool IsMeleeing() const { return _strike && !_strike->done(); }

  float GetMaxDistance() const { return _maxDistance; }  // Measured on the ground.
  void SetMaxDistance(float distance) { _maxDistance = distance; }
  float GetMaxDistanceSQR() const { return _maxDistance * _maxDistance; }

 protected:
  void validate() override;
  void onUpdate() override { TryMeleeing(); }

 private:
  bool IsTargetInReach() const;

  float _maxDistance = 1.5f;
  bool _isMeleeingEnabled = false;
  std::optional<Task<bool>> _strike;
};

}  // namespace Tessarin
