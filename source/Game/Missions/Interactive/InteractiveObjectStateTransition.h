#pragma once
#include "Game/Missions/Interactive/StateTransitionSettings.h"

namespace Tessarin {

class InteractiveObject;
class InteractiveObjectState;

enum class StateTransitionType {
  OnHitCountReached,
  OnTimerExpired,
  OnTriggerEntered,
  OnTriggerExited,
  OnInteracted,
  OnForced
};

// Base of the transitions from one state of an interactive object to another. A transition is active while
// its state is the current one. When it is triggered, it waits for its delay, applies its effects, and
// changes the object's state. See StateTransitions.h for the different kinds.
class InteractiveObjectStateTransition : public Tracked {
 public:
  // The state owns the transition, and the object owns the fields.
  InteractiveObjectStateTransition(InteractiveObjectState& state, const StateTransitionFields& fields)
      : _state(state), _fields(fields) {}

  // Raised when all effects have been applied, but before the object is destroyed.
  Event<InteractiveObjectStateTransition&> OnTriggered;

  virtual StateTransitionType GetType() const = 0;
  const StateTransitionSettings& GetSettings() const { return _fields._settings; }
  InteractiveObjectState& GetInteractiveObjectState() const { return _state; }
  InteractiveObject& GetInteractiveObject() const;
  const Ref<SceneObject>& GetTriggerer() const { return _triggerer; }

  // The state calls these functions when it is entered, in each frame, and when it is left.
  virtual void Register() { _transitionTimeStamp.reset(); }
  virtual void Unregister() {}
  virtual void Update();

  // Without a delay, the effects are applied within the call. Further calls during the delay do nothing.
  void Trigger();

 protected:
  Ref<SceneObject> _triggerer;

 private:
  void ApplyEffects();
  void PlayFeedback() const;
  void UseAbilities() const;

  InteractiveObjectState& _state;
  const StateTransitionFields& _fields;
  std::optional<float> _transitionTimeStamp;  // The game time at which the effects are applied.
};

}  // namespace Tessarin
