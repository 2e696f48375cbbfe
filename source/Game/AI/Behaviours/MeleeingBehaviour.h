#pragma once

namespace Tessarin {

class CharacterAbilityBehaviour;
class Hero;
class TargetingBehaviour;

// The links are looked for on the same object when they are left out.
struct MeleeingBehaviourFields {
  Ref<Hero> _hero;
  Ref<TargetingBehaviour> _targetingBehaviour;
  Ref<CharacterAbilityBehaviour> _abilityBehaviour;
};

// Lets the hero strike a target that stands close in front, instead of shooting at it. The mission allows strikes
// while the shoot button is held.
class MeleeingBehaviour : public Component, MeleeingBehaviourFields {
 public:
  float MaxDegreeAngle = 60;  // From the hero's facing.

  void EnableMeleeing() { _isMeleeingEnabled = true; }
  void DisableMeleeing() { _isMeleeingEnabled = false; }
  bool TryMeleeing();  // True when a strike has begun. It tries by itself, too, in every frame.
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
