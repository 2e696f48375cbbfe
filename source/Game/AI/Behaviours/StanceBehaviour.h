#pragma once
#include "Data/Animation/AnimationClipTypes.h"

namespace Tessarin {

class ShootingBehaviour;
class TargetingBehaviour;

// If null, those on the same object. Only a hero has the second one.
struct StanceBehaviourFields {
  Ref<TargetingBehaviour> _targetingBehaviour;
  Ref<ShootingBehaviour> _shootingBehaviour;
};

// Keeps a character in its combat stance while it has a target or the player presses the shoot button, and in
// the relaxed stance some time later.
class StanceBehaviour : public Component, StanceBehaviourFields {
 public:
  Event<CharacterStance> OnStanceUpdated;  // Not raised when only a counter changes.

  float DurationOfCombatToRelaxedTransition = 5;  // Seconds. Replaced by the game's constant on creation.

  CharacterStance GetStance() const;
  void SetStance(CharacterStance stance);

  // A counter above 0 forces its stance; combat has priority over relaxed.
  int GetForceCombatStanceCounter() const { return _forceCombatStanceCounter; }
  void SetForceCombatStanceCounter(int count) { _forceCombatStanceCounter = std::max(count, 0); }
  int GetForceRelaxedStanceCounter() const { return _forceRelaxedStanceCounter; }
  void SetForceRelaxedStanceCounter(int count) { _forceRelaxedStanceCounter = std::max(count, 0); }

 protected:
  void validate() override;
  void onCreated() override;
  void onUpdate() override;

 private:
  bool IsQuiet() const;

  CharacterStance _characterStance = CharacterStance::Combat;
  int _forceCombatStanceCounter = 0, _forceRelaxedStanceCounter = 0;
  std::optional<float> _transitionFromCombatToRelaxedTimestamp;
};

}  // namespace Tessarin
