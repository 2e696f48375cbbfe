#pragma once
#include "engine/trees/BehaviorTree.h"
#include "engine/trees/ParentTask.h"

// The two tasks into which an AICharacter plugs other trees when it is loaded.
namespace Tessarin {

class AICharacter;

struct AbilitySelectorFields {
  bool _shouldIgnorePreviousAbility = true;  // Unless it is the only one that is ready.
  bool _shouldUseRange = false;              // Only abilities that reach the present target count.
};

// Picks one of the character's ready abilities by weight, and runs that ability's tree until it is ended itself. A new
// pick needs a new start, which the re-evaluation at the end of an ability brings about. It fails when none is ready.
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
  Ref<BehaviorTree> SubTreeToInsert;  // Takes the place of the authored child.
};

// Runs another tree, with variables of its own. However that ends, it doesn't leave the character locked on a target,
// in cover, chaining or looping clips, firing on friends or sped up.
class SubTree : public CompositeTask, public SubTreeFields {
  void onAwake() override;
  void onEnd() override;

  Ref<AICharacter> _character;
};

}  // namespace Tessarin
