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

// A way out of an interactive object's state. It is armed while its state is the current one. Once it is triggered it
// waits for its delay, applies its effects and sends the object to the next state. StateTransitions.h has the kinds.
class InteractiveObjectStateTransition : public Tracked {
 public:
  // The state owns the transition, and the object the fields.
  InteractiveObjectStateTransition(InteractiveObjectState& state, const StateTransitionFields& fields)
      : _state(state), _fields(fields) {}

  Event<InteractiveObjectStateTransition&> OnTriggered;  // After all effects but the object's destruction.

  virtual StateTransitionType GetType() const = 0;
  const StateTransitionSettings& GetSettings() const { return _fields._settings; }
  InteractiveObjectState& GetInteractiveObjectState() const { return _state; }
  InteractiveObject& GetInteractiveObject() const;
  const Ref<SceneObject>& GetTriggerer() const { return _triggerer; }

  // The state calls these when it is entered, when it is left, and in every frame between.
  virtual void Register() { _transitionTimeStamp.reset(); }
  virtual void Unregister() {}
  virtual void Update();

  // Without a delay the effects come inside the call. During the delay further calls do nothing.
  void Trigger();

 protected:
  Ref<SceneObject> _triggerer;

 private:
  void ApplyEffects();
  void PlayFeedback() const;
  void UseAbilities() const;

  InteractiveObjectState& _state;
  const StateTransitionFields& _fields;
  std::optional<float> _transitionTimeStamp;  // The game time at which the effects are due.
};

}  // namespace Tessarin
