/*
 * Carries out a transition in two steps: Trigger() sets the time at which it is due, and Update()
 * applies the effects once that time is reached. The effects act on the owning object and on the
 * objects listed in the settings. OnTriggered then tells the state, and destroying the owner comes
 * last.
 */
#include "Game/Missions/Interactive/InteractiveObjectStateTransition.h"

#include "Game/Combat/Abilities/InteractiveObjectAbilityBehaviour.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/animation/Animator.h"
#include "engine/text/Unicode.h"

namespace Tessarin {

InteractiveObject& InteractiveObjectStateTransition::GetInteractiveObject() const {
  return _state.GetInteractiveObject();
}

// A pending transition keeps its first due time. With no delay the due time is now, so the
// Update() call below applies the effects at once.
void InteractiveObjectStateTransition::Trigger() {
  if (_transitionTimeStamp) return;
  _transitionTimeStamp = Loop::gameTime() + GetSettings().SecondsToWaitBeforeTransitioning;
  Update();
}

void InteractiveObjectStateTransition::Update() {
  // Triggered at 10 with a delay of 1.5, the transition is due at 11.5: an update at 11.4 returns
  // here, and one at 11.5 goes on.
  if (!_transitionTimeStamp || Loop::gameTime() < *_transitionTimeStamp) return;
  // Cleared before the effects run, so that an update during them can't apply them a second time.
  _transitionTimeStamp.reset();
  ApplyEffects();
}

void InteractiveObjectStateTransition::ApplyEffects() {
  const StateTransitionSettings& settings = GetSettings();
  InteractiveObject& owner = GetInteractiveObject();
  if (settings.IsGivingRewards) owner.ClaimRewards();
  if (settings.IsDroppingRewards) owner.DropRewards();
  if (settings.IsCollectingRewards) owner.StartCollectingRewards();
  // Set in both cases, so a transition without the arrow setting also turns tracking off.
  owner.SetIsTracking(settings.IsTrackedByArrow);
  PlayFeedback();
  GameObjectExtensions::SetAllActive(settings.ObjectsToActivate, true);
  GameObjectExtensions::SetAllActive(settings.ObjectsToDeactivate, false);
  for (const Ref<TriggerableObject>& other : settings.ObjectsToTrigger)
    if (other) other->Trigger();
  UseAbilities();
  for (const MaterialToApplyOnRenderer& swap : settings.MaterialsToApplyOnRenderers) swap.Apply();
  // Listeners still find the object alive here, because it is destroyed only afterwards.
  OnTriggered(*this);
  if (settings.IsDestroyingObject) owner.object().destroy();
}

void InteractiveObjectStateTransition::PlayFeedback() const {
  const StateTransitionSettings& settings = GetSettings();
  const InteractiveObject& owner = GetInteractiveObject();
  if (owner.GetAnimator() && !isBlank(settings.AnimatorTriggerParameter))
    owner.GetAnimator()->setTrigger(nameHash(settings.AnimatorTriggerParameter));
  // Without a triggerer, the effect falls back to the object's own place.
  Transform& place =
      _fields._isFXSpawnedOnTriggerer && _triggerer ? _triggerer->transform() : owner.transform();
  FxHelper::TriggerFX(settings.FxToTrigger, &place, place.position());
}

// Does nothing if the object lacks a loader or an ability behaviour. Abilities are started without
// waiting for them, so the remaining effects don't depend on when they finish.
void InteractiveObjectStateTransition::UseAbilities() const {
  const InteractiveObject& owner = GetInteractiveObject();
  const ActionModeDataLoader* loader = owner.GetActionModeDataLoader();
  if (!loader || !owner.GetAbilityBehaviour()) return;
  for (const Text& id : GetSettings().AbilitiesToUse)
    if (AbilityDataPtr ability = loader->LoadAbility(id))
      forget(owner.GetAbilityBehaviour()->UseAbilityInstantlyAsync(std::move(ability), true, true));
}

}  // namespace Tessarin
