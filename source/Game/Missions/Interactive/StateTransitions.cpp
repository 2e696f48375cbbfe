/*
 * Decides when an interactive object changes its state, be it by hits, elapsed time, contacts with
 * a zone or the player's interaction. Register() subscribes a transition to its sources or
 * computes its deadline. The handlers then filter what arrives and end in the base's Trigger(),
 * while _triggerer holds the object held responsible, if there is one. Unregister() drops the
 * subscriptions to hits, zones, prompt and input. The timer and the prompt's conditions are polled
 * instead, so they depend on repeated calls of Update().
 */
#include "Game/Missions/Interactive/StateTransitions.h"

#include "Game/AI/AICharacter.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/Target.h"
#include "Game/Combat/TargetingUtils.h"
#include "Game/Input/ActionModeInputProcessor.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Encounters/EncounterMonitor.h"
#include "Game/Missions/Interactive/HittableInteractiveObject.h"
#include "Game/Missions/Interactive/InteractPromptBase.h"
#include "Game/Missions/Room/SetPieceSpawnZone.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/physics/Body.h"

namespace Tessarin {

// ---- Hits

void HitCountReachedStateTransition::Register() {
  InteractiveObjectStateTransition::Register();
  // Counting restarts with each registration, so hits from an earlier stay in the state don't
  // carry over.
  _numberOfHitsSinceStateEntry = 0;
  // For an object that can't be hit the cast gives null. The transition then gets no hits, and
  // Unregister() has nothing to remove.
  _hittableInteractiveObject = dynamic_cast<HittableInteractiveObject*>(&GetInteractiveObject());
  if (_hittableInteractiveObject)
    _hittableInteractiveObject->OnHit.add(this, &HitCountReachedStateTransition::HandleHit);
}

void HitCountReachedStateTransition::Unregister() {
  if (_hittableInteractiveObject) _hittableInteractiveObject->OnHit.remove(this);
}

void HitCountReachedStateTransition::HandleHit(const IProjectileWeightProvider* provider) {
  // With None no weight counts, so the hit is dropped before it can change the triggerer.
  if (!provider || _hits._projectileWeightCondition == ProjectileWeightCondition::None) return;
  _triggerer = provider->GetProjectileOwner();
  // Compares for equality, so a hit that takes the count past the number doesn't trigger anything.
  if (CountHits(*provider) != _hits._numberOfHitsToReach) return;
  // Comes before Trigger() because the settings can demand the object's destruction, and this call
  // still reads the object and its states.
  TellShooterOfDestruction();
  Trigger();
}

// A weight counts if its bit is set in the condition. Light and Heavy together are 1 | 4 = 5, so a
// medium hit gives 5 & 2 = 0 and is ignored. Any is -1 and has all bits set.
int HitCountReachedStateTransition::CountHits(const IProjectileWeightProvider& latest) {
  const auto counts = [&](ProjectileWeight weight) {
    return (static_cast<int>(_hits._projectileWeightCondition) & static_cast<int>(weight)) != 0;
  };
  // The bool adds 1 for a matching hit and 0 for others. In the other mode the object's own totals
  // are summed, and the latest hit isn't looked at.
  if (_hits._isMonitoringHitsSinceStateEntry)
    return _numberOfHitsSinceStateEntry += counts(latest.GetProjectileWeight());
  const HittableInteractiveObject& owner = *_hittableInteractiveObject;
  return (counts(ProjectileWeight::Light) ? owner.GetNumberOfLightHits() : 0) +
         (counts(ProjectileWeight::Medium) ? owner.GetNumberOfMediumHits() : 0) +
         (counts(ProjectileWeight::Heavy) ? owner.GetNumberOfHeavyHits() : 0);
}

// If the object can also be hit in its next state, it is only damaged and not destroyed.
void HitCountReachedStateTransition::TellShooterOfDestruction() const {
  // The owner of the projectile may be missing, may be no character or may have no abilities.
  // Nobody is told then, but the transition still triggers.
  const CharacterBase* shooter = _triggerer ? _triggerer->find<CharacterBase>() : nullptr;
  if (!shooter || !shooter->GetAbilityBehaviour()) return;
  const InteractiveObjectState* next = GetInteractiveObject().GetState(GetSettings().NextStateIndex);
  if (!next || !next->HasTransition(StateTransitionType::OnHitCountReached))
    shooter->GetAbilityBehaviour()->TriggerPassiveAbility(AbilityTrigger::OnBreakableDestroyed);
}

// ---- Time

void TimerExpiredStateTransition::Register() {
  InteractiveObjectStateTransition::Register();
  // Counts from the state's entry and not from this call, so a late registration doesn't prolong
  // the wait. An entry at 12 s with a timer of 3 s expires in the first update at 15 s or later.
  _timerExpirationTimeStamp = GetInteractiveObjectState().GetStateEntryTimeStamp() + _timerInSeconds;
}

void TimerExpiredStateTransition::Update() {
  InteractiveObjectStateTransition::Update();
  if (!_timerExpirationTimeStamp || Loop::gameTime() < *_timerExpirationTimeStamp) return;
  // Cleared before triggering, so that later updates return early and the timer fires once per
  // registration.
  _timerExpirationTimeStamp.reset();
  Trigger();
}

// ---- Zones

bool TriggerZoneStateTransition::IsTriggerer(const Collider& collider) const {
  // The triggerers are a mask of shifted layer ids, so one zone can react to several layers.
  return GameObjectExtensions::IsPartOf(collider.object(), GetTriggerers());
}

void TriggerZoneStateTransition::TriggerBy(const Collider& collider) {
  // A collider may sit on a child object. The object with the body stands for the whole character
  // or item, and the collider's own object is the fallback.
  _triggerer = collider.body() ? &collider.body()->object() : &collider.object();
  Trigger();
}

void TriggerZoneStateTransition::StopWatchingZone() {
  // Removes this listener from all three events, whichever of them the derived class has
  // subscribed to.
  if (TriggerZone* zone = GetTriggerZone().get())
    for (Event<Collider&>* event : {&zone->OnEnter, &zone->OnStay, &zone->OnExit}) event->remove(this);
}

void TriggerZoneEnteredStateTransition::Register() {
  TriggerZoneStateTransition::Register();
  if (!GetTriggerZone()) return;
  GetTriggerZone()->OnEnter.add(this, &TriggerZoneEnteredStateTransition::HandleInside);
  // An object that was inside before the registration raises no new OnEnter, so OnStay has to
  // report it.
  GetTriggerZone()->OnStay.add(this, &TriggerZoneEnteredStateTransition::HandleInside);
}

void TriggerZoneEnteredStateTransition::HandleInside(Collider& collider) {
  if (!IsTriggerer(collider)) return;
  // Has to precede the trigger: OnStay keeps reporting the same collider and would trigger the
  // transition again.
  StopWatchingZone();
  TriggerBy(collider);
}

void TriggerZoneExitedStateTransition::Register() {
  TriggerZoneStateTransition::Register();
  if (GetTriggerZone()) GetTriggerZone()->OnExit.add(this, &TriggerZoneExitedStateTransition::HandleExit);
}

void TriggerZoneExitedStateTransition::HandleExit(Collider& collider) {
  if (IsTriggerer(collider)) TriggerBy(collider);
}

// ---- The player

void InteractedStateTransition::Register() {
  TriggerZoneStateTransition::Register();
  if (TriggerZone* zone = GetTriggerZone().get()) {
    zone->OnEnter.add(this, &InteractedStateTransition::HandleInside);
    zone->OnExit.add(this, &InteractedStateTransition::HandleExit);
    // HandleInside() removes this subscription at the first match. Later returns to the zone are
    // reported by OnEnter.
    zone->OnStay.add(this, &InteractedStateTransition::HandleInside);  // For one who is inside already.
  }
  const InteractiveObject& owner = GetInteractiveObject();
  if (InteractPromptBase* prompt = owner.GetPrompt().get()) {
    prompt->object().setActive(true);
    prompt->AddListener(this, [this] { Interact(); });
    prompt->SetInteractPromptTemplate(GetSettings().InteractPromptTemplate);
    // The prompt is visible from now on but can't be used until HandleInside() finds a matching
    // collider.
    DisableInteractPromptInteractivity();
  }
  // Neither the prompt nor the input passes a collider, so the hero is entered as the triggerer in
  // advance.
  if (Hero* hero = owner.GetHero()) _triggerer = &hero->object();
}

void InteractedStateTransition::Unregister() {
  TriggerZoneStateTransition::Unregister();
  StopHearingInput();
  if (const auto& prompt = GetInteractiveObject().GetPrompt()) prompt->RemoveListener(this);
}

void InteractedStateTransition::Update() {
  TriggerZoneStateTransition::Update();
  // Polled because encounters, targets and mobs can change while the player stands still.
  UpdateInteractPromptConditions();
}

void InteractedStateTransition::HandleInside(Collider& collider) {
  if (!IsTriggerer(collider)) return;
  GetTriggerZone()->OnStay.remove(this);
  EnableInteractPromptInteractivity();
}

void InteractedStateTransition::HandleExit(Collider& collider) {
  if (IsTriggerer(collider)) DisableInteractPromptInteractivity();
}

void InteractedStateTransition::EnableInteractPromptInteractivity() {
  const InteractiveObject& owner = GetInteractiveObject();
  if (!owner.GetPrompt()) return;
  owner.GetPrompt()->SetIsInteractable(true);
  // Several matching colliders can enter one after another. Removing the old listener first keeps
  // a single one, so one press doesn't interact twice.
  StopHearingInput();
  if (owner.GetInputProcessor())
    owner.GetInputProcessor()->OnInteractPressed.add(this, [this](bool isPressed) {
      if (!isPressed) return;
      const auto& prompt = GetInteractiveObject().GetPrompt();
      // Several prompts can compete for the same input. If this object's prompt isn't the next
      // one, the press is left to others.
      if (prompt && !prompt->IsNext()) return;
      // Of the prompt's conditions, the input heeds just the one about remaining fights. While a
      // fight is left the prompt refuses the press; without a prompt, the press interacts
      // regardless.
      IsFightLeft() && prompt ? prompt->Refuse() : Interact();
    });
}

void InteractedStateTransition::DisableInteractPromptInteractivity() {
  if (const auto& prompt = GetInteractiveObject().GetPrompt()) prompt->SetIsInteractable(false);
  StopHearingInput();
}

void InteractedStateTransition::StopHearingInput() {
  if (const auto& input = GetInteractiveObject().GetInputProcessor()) input->OnInteractPressed.remove(this);
}

// Removes the prompt first, because the next state may need it at once.
void InteractedStateTransition::Interact(bool isPressed) {
  if (!isPressed) return;
  // Also stops hearing the input, so a further press can't interact again before the state
  // changes.
  DisableInteractPromptInteractivity();
  if (const auto& prompt = GetInteractiveObject().GetPrompt()) prompt->object().setActive(false);
  Trigger();
}

void InteractedStateTransition::UpdateInteractPromptConditions() {
  if (const auto& prompt = GetInteractiveObject().GetPrompt())
    prompt->SetAreConditionsMetForInteraction(AreInteractableConditionsMet());
}

bool InteractedStateTransition::Demands(InteractableConditions condition) const {
  // Tests a single flag of the combined settings. For 1 | 4 = 5, asking for
  // ShouldEncountersBeCompleted gives 5 & 4 = 4 and thus true.
  return (static_cast<int>(GetSettings().InteractPromptConditions) & static_cast<int>(condition)) != 0;
}

// A condition that isn't demanded counts as met. The checks run from cheap to costly, and the
// search for mobs comes last.
bool InteractedStateTransition::AreInteractableConditionsMet() {
  if (IsFightLeft()) return false;
  if (Demands(InteractableConditions::ShouldEncountersBeCompleted) && !AreEncountersCompleted()) return false;
  if (Demands(InteractableConditions::ShouldPlayerCharactersBeUntargeted) && IsAnyPlayerCharacterTargeted())
    return false;
  const auto& prompt = GetInteractiveObject().GetPrompt();
  // The prompt is interactable between HandleInside() and HandleExit(), so this tells whether the
  // player is in the zone. Outside it the physics query is skipped and the mobs don't count as an
  // obstacle.
  const bool isPlayerInZone = prompt && prompt->IsInteractable();
  return !isPlayerInZone || !Demands(InteractableConditions::ShouldMobsBeOutsideDetectionZone) ||
         !IsLivingMobNear();
}

bool InteractedStateTransition::IsFightLeft() const {
  if (!Demands(InteractableConditions::ShouldNoFightBeLeft)) return false;
  // The monitor is searched above the object in the scene. Where there is none, no fight is left.
  const auto* monitor = GetInteractiveObject().object().findAbove<EncounterMonitor>();
  return monitor && monitor->IsFightLeft();
}

bool InteractedStateTransition::AreEncountersCompleted() const {
  // A missing encounter counts as completed, so an empty setting never blocks the prompt.
  const auto isOpen = [](const Ref<Encounter>& encounter) {
    return encounter && encounter->GetStatus() != EncounterStatus::Completed;
  };
  if (isOpen(GetSettings().Encounter)) return false;
  if (!GetSettings().AddEncounterOfParentSetPiece) return true;
  // The encounter of the set piece has to be completed in addition to the one in the settings, not
  // instead of it.
  const auto* zone = GetInteractiveObject().object().findAbove<SetPieceSpawnZone>();
  return !zone || !isOpen(zone->GetEncounter());
}

bool InteractedStateTransition::IsAnyPlayerCharacterTargeted() const {
  const InteractiveObject& owner = GetInteractiveObject();
  const Hero* hero = owner.GetHero();
  // Without a hero nobody counts as targeted, and the characters aren't searched at all. Otherwise
  // one targeted companion is enough.
  return hero &&
         std::ranges::any_of(owner.GetCharactersController()->GetAllCharacters(),
                             [&](const Ref<CharacterBase>& each) {
                               return (each.get() == hero || dynamic_cast<const Companion*>(each.get())) &&
                                      each->GetOwnTarget()->IsTargeted();
                             });
}

bool InteractedStateTransition::IsLivingMobNear() {
  const Ref<TriggerZone>& zone =
      GetSettings().EnemiesDetectionZone ? GetSettings().EnemiesDetectionZone : GetTriggerZone();
  const Collider* collider = zone ? zone->GetCollider().get() : nullptr;
  // Without a zone or collider there is no area to search, so no mob counts as near.
  if (!collider) return false;
  const auto* sphere = dynamic_cast<const SphereCollider*>(collider);
  const Vec3 extents = collider->bounds().extents;
  // For other shapes the longest half side serves as the radius: extents of 2, 1 and 3 give 3.
  const float radius = sphere ? sphere->radius() : std::max({extents.x, extents.y, extents.z});

  _mobRigidbodiesInsideMobTriggerZone.clear();
  TargetingUtils::OverlapSphere(collider->transform().position(), radius, ShiftedLayerIds::Mob,
                                {.RigidbodyHits = &_mobRigidbodiesInsideMobTriggerZone});
  return std::ranges::any_of(_mobRigidbodiesInsideMobTriggerZone, [](const Ref<Body>& body) {
    const AICharacter* mob = body->object().find<AICharacter>();
    // Dead mobs may still have a body in the zone, so being found isn't enough.
    return mob && mob->IsAlive();
  });
}

}  // namespace Tessarin
