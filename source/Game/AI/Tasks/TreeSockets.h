#pragma once
#include "engine/trees/BehaviorTree.h"
#include "engine/trees/ParentTask.h"

// The two tasks into which an AICharacter inserts other trees when it is loaded.
namespace Tessarin {

class AICharacter;

struct AbilitySelectorFields {
  bool _shouldIgnorePreviousAbility = true;  // It is chosen only if no other ability is ready.
  bool _shouldUseRange = false;  // Whether to choose only abilities that reach the current target.
};

// Chooses one of the character's ready abilities by weight, and runs its tree until the selector is ended
// from outside. It chooses the next ability at its next start, which the re-evaluation at the end of each
// ability causes. Fails if no ability is ready.
class AbilitySelector : public CompositeTask, AbilitySelectorFields {
  void onAwake() override;
  void onStart() override;
  int currentChild() const override { return _currentAbilityTaskIndex; }
  bool canExecute() const override { return _currentAbilityTaskIndex >= 0 && _canExecute; }
  void conditionalAbort(int child) override { _currentAbilityTaskIndex = child; }

  Ref<AICharacter> _character;
  Text _previousAbilityId;
  int _currentAbilityTaskIndex = -1;
  bool _canExecute = false;
};

struct SubTreeFields {
  Ref<BehaviorTree> SubTreeToInsert;  // Replaces the authored child.
};

// Runs another tree with its own variables. At the end, whatever the result, it resets what that tree may
// have left behind: a locked target, an occupied cover, chained or looping clips, friendly fire and a changed
// speed.
class SubTree : public CompositeTask, public SubTreeFields {
  void onAwake() override;
  void onEnd() override;

  Ref<AICharacter> _character;
};

}  // namespace Tessarin
