#pragma once
#include "Game/Missions/Interactive/InteractiveObjectStateTransition.h"

namespace Tessarin {

// One state of an InteractiveObject, with the transitions that lead out of it.
class InteractiveObjectState : public Tracked {
 public:
  using Transitions = std::vector<std::unique_ptr<InteractiveObjectStateTransition>>;

  // The object owns both the state and the fields.
  InteractiveObjectState(InteractiveObject& interactiveObject, const InteractiveObjectStateFields& fields);

  // Only between EnterState() and ExitState().
  Event<InteractiveObjectStateTransition&> OnTransitionTriggered;

  const Text& GetName() const { return _fields._name; }
  InteractiveObject& GetInteractiveObject() const { return _interactiveObject; }
  float GetStateEntryTimeStamp() const { return _stateEntryTimeStamp; }  // Game time.
  const Transitions& GetTransitions() const { return _transitions; }
  bool HasTransition(StateTransitionType type) const;
  InteractiveObjectStateTransition* GetTransitionIfTriggerIsForced() const;  // May be null.

  void EnterState();
  void ExitState();
  void Update();  // All transitions get it, also those behind one that has left the state.

 private:
  void InitializeTransitions();

  InteractiveObject& _interactiveObject;
  const InteractiveObjectStateFields& _fields;
  Transitions _transitions;
  float _stateEntryTimeStamp = 0;
};

}  // namespace Tessarin
