#pragma once
#include "Game/Missions/Interactive/InteractiveObjectStateTransition.h"

namespace Tessarin {

// A state of an InteractiveObject, with its outgoing transitions.
class InteractiveObjectState : public Tracked {
 public:
  using Transitions = std::vector<std::unique_ptr<InteractiveObjectStateTransition>>;

  // The object owns the state and the fields.
  InteractiveObjectState(InteractiveObject& interactiveObject, const InteractiveObjectStateFields& fields);

  // Raised only between EnterState() and ExitState().
  Event<InteractiveObjectStateTransition&> OnTransitionTriggered;

  const Text& GetName() const { return _fields._name; }
  InteractiveObject& GetInteractiveObject() const { return _interactiveObject; }
  float GetStateEntryTimeStamp() const { return _stateEntryTimeStamp; }  // In game time.
  const Transitions& GetTransitions() const { return _transitions; }
  bool HasTransition(StateTransitionType type) const;
  InteractiveObjectStateTransition* GetTransitionIfTriggerIsForced() const;  // May return null.

  void EnterState();
  void ExitState();
  void Update();  // Updates all transitions, even if one of them has left the state.

 private:
  void InitializeTransitions();

  InteractiveObject& _interactiveObject;
  const InteractiveObjectStateFields& _fields;
  Transitions _transitions;
  float _stateEntryTimeStamp = 0;
};

}  // namespace Tessarin
