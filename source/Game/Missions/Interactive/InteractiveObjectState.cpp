/*
 * Runs the outgoing transitions of one state. They are built once from the authored fields and
 * reused whenever the state is entered. EnterState() registers them and listens to them, Update()
 * advances their delays, and ExitState() undoes both steps. A transition that fires is passed on
 * through OnTransitionTriggered, so the state itself never decides what comes next.
 */
#include "Game/Missions/Interactive/InteractiveObjectState.h"

#include "Game/Missions/Interactive/StateTransitions.h"

namespace Tessarin {

InteractiveObjectState::InteractiveObjectState(InteractiveObject& interactiveObject,
                                               const InteractiveObjectStateFields& fields)
    : _interactiveObject(interactiveObject), _fields(fields) {
  InitializeTransitions();
}

// The order of these calls fixes the indices in _transitions, on which
// GetTransitionIfTriggerIsForced() relies. With two hit count transitions and one timer
// transition, index 2 is the timer. Reordering the kinds would make authored indices select other
// transitions.
void InteractiveObjectState::InitializeTransitions() {
  const auto add = [&]<class Kind>(const auto& authored) {
    for (const auto& fields : authored) _transitions.push_back(std::make_unique<Kind>(*this, fields));
  };
  add.operator()<HitCountReachedStateTransition>(_fields._hitCountReachedTransitions);
  add.operator()<TimerExpiredStateTransition>(_fields._timerExpiredTransitions);
  add.operator()<TriggerZoneEnteredStateTransition>(_fields._triggerZoneEnteredTransitions);
  add.operator()<TriggerZoneExitedStateTransition>(_fields._triggerZoneExitedTransitions);
  add.operator()<InteractedStateTransition>(_fields._interactedTransitions);
  add.operator()<ForcedStateTransition>(_fields._forcedTransitions);
}

bool InteractiveObjectState::HasTransition(StateTransitionType type) const {
  return std::ranges::any_of(_transitions,
                             [&](const auto& transition) { return transition->GetType() == type; });
}

// A negative index, or one past the end, selects no transition and gives null.
InteractiveObjectStateTransition* InteractiveObjectState::GetTransitionIfTriggerIsForced() const {
  const int index = _fields._transitionIndexIfTriggerIsForced;
  return index >= 0 && index < std::ssize(_transitions) ? _transitions[static_cast<std::size_t>(index)].get()
                                                        : nullptr;
}

void InteractiveObjectState::EnterState() {
  // Set before the transitions are registered, so that they already see the new entry time.
  _stateEntryTimeStamp = Loop::gameTime();
  for (const auto& transition : _transitions) {
    transition->Register();
    transition->OnTriggered.add(
        this, [this](InteractiveObjectStateTransition& fired) { OnTransitionTriggered(fired); });
  }
}

void InteractiveObjectState::ExitState() {
  for (const auto& transition : _transitions) {
    transition->Unregister();
    transition->OnTriggered.remove(this);
  }
}

void InteractiveObjectState::Update() {
  for (const auto& transition : _transitions) transition->Update();
}

}  // namespace Tessarin
