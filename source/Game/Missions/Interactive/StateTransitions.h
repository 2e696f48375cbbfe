#pragma once
#include "Game/Missions/Interactive/InteractiveObjectStateTransition.h"

// The kinds of transitions. The comments say what triggers them.
namespace Tessarin {

class HittableInteractiveObject;
class IProjectileWeightProvider;

// Triggered only by InteractiveObject::Trigger().
class ForcedStateTransition final : public InteractiveObjectStateTransition {
 public:
  using InteractiveObjectStateTransition::InteractiveObjectStateTransition;
  StateTransitionType GetType() const override { return StateTransitionType::OnForced; }
};

// Triggered by the hit that reaches the given number. Needs a HittableInteractiveObject.
class HitCountReachedStateTransition final : public InteractiveObjectStateTransition {
 public:
  HitCountReachedStateTransition(InteractiveObjectState& state, const HitCountTransitionFields& fields)
      : InteractiveObjectStateTransition(state, fields), _hits(fields) {}
  StateTransitionType GetType() const override { return StateTransitionType::OnHitCountReached; }
  void Register() override;
  void Unregister() override;

 private:
  void HandleHit(const IProjectileWeightProvider* provider);
  int CountHits(const IProjectileWeightProvider& latest);
  void TellShooterOfDestruction() const;

  const HitCountTransitionFields& _hits;
  Ref<HittableInteractiveObject> _hittableInteractiveObject;
  int _numberOfHitsSinceStateEntry = 0;
};

class TimerExpiredStateTransition final : public InteractiveObjectStateTransition {
 public:
  TimerExpiredStateTransition(InteractiveObjectState& state, const TimerTransitionFields& fields)
      : InteractiveObjectStateTransition(state, fields), _timerInSeconds(fields._timerInSeconds) {}
  StateTransitionType GetType() const override { return StateTransitionType::OnTimerExpired; }
  void Register() override;
  void Update() override;

 private:
  float _timerInSeconds;
  std::optional<float> _timerExpirationTimeStamp;
};

// Base of the transitions that observe a zone. Without one, only other code can trigger them.
class TriggerZoneStateTransition : public InteractiveObjectStateTransition {
 public:
  TriggerZoneStateTransition(InteractiveObjectState& state, const ZoneTransitionFields& fields)
      : InteractiveObjectStateTransition(state, fields), _zone(fields) {}
  const Ref<TriggerZone>& GetTriggerZone() const { return _zone._triggerZone; }
  std::uint32_t GetTriggerers() const { return _zone._triggerers; }
  void Unregister() override { StopWatchingZone(); }

 protected:
  bool IsTriggerer(const Collider& collider) const;
  void TriggerBy(const Collider& collider);
  void StopWatchingZone();

 private:
  const ZoneTransitionFields& _zone;
};

// Triggered by the first matching object in the zone, even if it was there before the state was entered.
class TriggerZoneEnteredStateTransition final : public TriggerZoneStateTransition {
 public:
  using TriggerZoneStateTransition::TriggerZoneStateTransition;
  StateTransitionType GetType() const override { return StateTransitionType::OnTriggerEntered; }
  void Register() override;

 private:
  void HandleInside(Collider& collider);
};

// Triggered by each matching object that leaves the zone.
class TriggerZoneExitedStateTransition final : public TriggerZoneStateTransition {
 public:
  using TriggerZoneStateTransition::TriggerZoneStateTransition;
  StateTransitionType GetType() const override { return StateTransitionType::OnTriggerExited; }
  void Register() override;

 private:
  void HandleExit(Collider& collider);
};

// Triggered by the player while a matching object is in the zone, with the object's prompt or the input for
// interactions. The conditions are only checked for the prompt.
class InteractedStateTransition final : public TriggerZoneStateTransition {
 public:
  using TriggerZoneStateTransition::TriggerZoneStateTransition;
  StateTransitionType GetType() const override { return StateTransitionType::OnInteracted; }
  void Register() override;
  void Unregister() override;
  void Update() override;

  void Interact(bool isPressed = true);
  bool AreInteractableConditionsMet();
  void EnableInteractPromptInteractivity();
  void DisableInteractPromptInteractivity();
  void UpdateInteractPromptConditions();

 private:
  void HandleInside(Collider& collider);
  void HandleExit(Collider& collider);
  void StopHearingInput();
  bool Demands(InteractableConditions condition) const;
  bool IsFightLeft() const;
  bool AreEncountersCompleted() const;
  bool IsAnyPlayerCharacterTargeted() const;
  bool IsLivingMobNear();

  std::vector<Ref<Body>> _mobRigidbodiesInsideMobTriggerZone;  // A member only to reuse its memory.
};

}  // namespace Tessarin
