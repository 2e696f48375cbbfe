/*
 * Performs a character's abilities in step with its animator. An active ability may play an In
 * clip, then shows its foreshadows, fires its bursts, applies its effects, starts its cooldown and
 * may end with an Out clip. All of this is spread over many frames, so an activation remembers the
 * number of interruptions at its start and compares it after waits to learn whether it is still
 * the current one. Passive abilities are started by triggers, such as the animator's victory clip.
 * They use no In or Out clips and leave the state "using an ability" alone, so they can run beside
 * an active one.
 */
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"

#include "Data/Combat/ProjectileTemplate.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "engine/animation/Animator.h"

template struct reflect::Class<Tessarin::CharacterAbilityBehaviour, Tessarin::AbilityBehaviourBase,
                               Tessarin::CharacterAbilityBehaviourFields>;

namespace Tessarin {
namespace {

// Only looks; the bursts set their time stamps themselves in TryValidateAmmoCount(). An ability
// without projectiles counts as ready.
bool AreAllBurstsReady(const ActionModeAbilityData& abilityData) {
  return std::ranges::all_of(abilityData.ProjectilesData, [](const ProjectileDataPtr& each) {
    return each->IsBurstReady(Loop::gameTime());
  });
}

// The member pointer selects which duration to compare: 0.5 and 1.25 give 1.25. Without
// projectiles the result is 0, so a wait for it adds no time.
float GetLongest(const ActionModeAbilityData& abilityData, float ActionModeProjectileData::* duration) {
  float longest = 0;
  for (const ProjectileDataPtr& each : abilityData.ProjectilesData)
    longest = std::max(longest, (*each).*duration);
  return longest;
}

}  // namespace

void CharacterAbilityBehaviour::validate() {
  AbilityBehaviourBase::validate();
  // A character that has been assigned already takes precedence over the one found here.
  if (!_character) _character = object().find<CharacterBase>();
}

void CharacterAbilityBehaviour::onEnabled() {
  // Registered under this object, which is the key by which onDisabled() removes the handler
  // again.
  if (AnimationBehaviour* animation = GetAnimation())
    animation->OnCurrentlyPlayedClipChanged.add(this,
                                                &CharacterAbilityBehaviour::HandleCurrenlyPlayClipChanged);
}

void CharacterAbilityBehaviour::onDisabled() {
  if (AnimationBehaviour* animation = GetAnimation()) animation->OnCurrentlyPlayedClipChanged.remove(this);
}

// ---- Activation

Task<bool> CharacterAbilityBehaviour::ActivateAbilityAsync(AbilityDataPtr abilityData,
                                                           AbilityActivation activation) {
  if (!abilityData || !GetAbilitiesController()) co_return false;
  const bool isPassive = abilityData->Type == AbilityType::Passive;
  // A passive ability may start while another ability is in use, but it has to be ready like the
  // rest.
  if ((IsUsingAbility() && !isPassive) || !GetAbilitiesController()->IsAbilityReady(abilityData->Id))
    co_return false;
  // Has to come before the bursts, because IsEligible() judges their conditions by the affected
  // characters.
  SetAffectedCharacters(*abilityData, activation.IsCheckingForRange, activation.ContextualTarget.get());
  // One burst that isn't ready refuses the whole ability. Otherwise SpawnBurstAsync() would
  // silently leave out that burst while the rest of the ability went ahead.
  if (!AreAllBurstsReady(*abilityData)) co_return false;
  if (!isPassive) co_return co_await ActivateWithAnimationsAsync(abilityData, activation);

  TriggerAbilityFX(*abilityData);
  co_await PerformAsync(abilityData, activation, GetInterruptions());
  co_return true;
}

Task<bool> CharacterAbilityBehaviour::ActivateWithAnimationsAsync(AbilityDataPtr abilityData,
                                                                  AbilityActivation activation) {
  const Ref<AnimationBehaviour> animation = GetAnimation();
  const auto setChainedUnlessLocked = [&](bool isChained) {
    if (animation && !activation.IsAnimationChainingLocked) animation->SetAreAnimationsChained(isChained);
  };
  // Read once and passed on, so that every later step asks about this activation and not about the
  // latest one.
  const int interruptions = GetInterruptions();
  // Cleans up on every way out. If another activation has begun meanwhile, the chaining and the
  // state belong to that one, and resetting them here would end it. After an interruption without
  // a successor, IsReplaced() is false and the cleanup still takes place.
  const OnExit end{[&] {
    if (IsReplaced(interruptions)) return;
    setChainedUnlessLocked(false);
    SetIsUsingAbility(false);
  }};
  SetIsUsingAbility(true);

  if (HasClip(*abilityData, AnimationClipPhase::In)) {
    const Clip inClip{animation->TriggerAbility(abilityData->Id, AnimationClipPhase::In), interruptions};
    // Keeps the animations chained from the end of the In clip until the guard above releases
    // them, or the caller if it has locked the chaining.
    animation->SetAreAnimationsChained(true);
    // If the In clip is cut short, the ability counts as not used: nothing has been fired, and
    // neither effects nor cooldown follow.
    if (!co_await WaitForAnimationCompletion(inClip)) co_return false;
  }
  TriggerAbilityFX(*abilityData);

  // While the animations are chained already, by an In clip or by the caller, no Out clip is played.
  const bool hasOutro = HasClip(*abilityData, AnimationClipPhase::Out) && !animation->AreAnimationsChained();
  if (hasOutro) setChainedUnlessLocked(true);
  co_await PerformAsync(abilityData, activation, interruptions);

  // Asked again because the ability has taken time: the animation behaviour may be gone, or
  // another activation may own the animator by now.
  if (hasOutro && animation && !IsReplaced(interruptions)) {
    // The Out clip is triggered before the chaining is released, so that the animator has its next
    // clip by then.
    const Clip outClip{animation->TriggerAbility(abilityData->Id, AnimationClipPhase::Out), interruptions};
    setChainedUnlessLocked(false);
    // The result doesn't matter, since the ability has been performed by now even if its Out clip
    // is cut short.
    co_await WaitForAnimationCompletion(outClip);
  }
  co_return true;
}

Task<> CharacterAbilityBehaviour::PerformAsync(AbilityDataPtr abilityData, AbilityActivation activation,
                                               int interruptions) {
  if (activation.ShouldShowAbilityForeshadow) {
    // One wait covers all the marks: 1 second for the ability and 1.5 for its slowest projectile
    // make 1.5, not 2.5.
    const float duration =
        std::max(abilityData->ForeshadowDisplayDuration,
                 GetLongest(*abilityData, &ActionModeProjectileData::ForeshadowDisplayDuration));
    CreateProjectilesForeshadows(*abilityData);
    co_await TaskUtils::WaitForSeconds(duration);
  }

  // Bursts without clips are over at once, but the ability still takes its time.
  const Task<> bursts =
      CreateAbilityProjectiles(abilityData, activation.ShouldShowProjectileForeshadow, interruptions);
  // The bursts are already under way, so the two waits overlap. If the longest shooting time is 2
  // seconds and a burst needs 3 because of its own foreshadow, effects and cooldown come after 3.
  co_await TaskUtils::WaitForSeconds(GetLongest(*abilityData, &ActionModeProjectileData::TimeToShootAllAmmo));
  co_await bursts;

  // The affected characters are shared, so after a replacement they are those of the newer
  // activation. A passive ability is exempt, because an active ability that begins meanwhile
  // doesn't take its place.
  if (abilityData->Type == AbilityType::Passive || !IsReplaced(interruptions))
    ApplyEffectsToAffectedCharacters(*abilityData, activation.ContextualEffect.get());
  // Not tied to the check above, so a replaced activation starts its cooldown too. The player's
  // main ability gets none from here.
  if (abilityData != GetAbilitiesController()->GetPlayerMainAbility()) StartAbilityCooldown(abilityData);
}

void CharacterAbilityBehaviour::CreateProjectilesForeshadows(const ActionModeAbilityData& abilityData) {
  // Nothing is shown after an interruption, or for a passive ability while no other is in use.
  // PerformAsync() waits for the duration all the same.
  if (!IsUsingAbility()) return;
  for (const ProjectileDataPtr& projectileData : abilityData.ProjectilesData)
    if (const ProjectileTemplate* projectileTemplate = FindTemplate(*projectileData))
      TryShowBurstForeshadow(*projectileData, *projectileTemplate);
}

void CharacterAbilityBehaviour::TriggerAbilityFX(const ActionModeAbilityData& abilityData) {
  if (_character && abilityData.FXData) FxHelper::TriggerFX(*abilityData.FXData, *_character);
}

void CharacterAbilityBehaviour::ApplyAbilityEffects(CharacterBase& target,
                                                    const ActionModeAbilityData& abilityData,
                                                    const ActionModeEffectData* contextualEffect) {
  // The effects are judged as a whole: if the target can't take the list, it gets none of them.
  if (!target.IsActive() || !target.GetEffectsController()->CanApplyEffects(abilityData.EffectsToApply))
    return;
  for (const EffectDataPtr& effect : abilityData.EffectsToApply) {
    // The effect object belongs to the ability and is reused for each target, so its result has to
    // name the current one before the effect is applied.
    effect->Result.TargetCharacterData = target.GetCharacterData().get();
    target.TryApplyEffect(effect, _character.get(), 0, 1, contextualEffect);
  }
}

// ---- Cooldowns

void CharacterAbilityBehaviour::StartAbilityCooldown(const AbilityDataPtr& abilityData) {
  PlayCooldownAnimation(*abilityData);
  AbilityBehaviourBase::StartAbilityCooldown(abilityData);
}

Task<> CharacterAbilityBehaviour::StartInterruptableAbilityCooldownAsync(AbilityDataPtr abilityData,
                                                                         std::stop_token token) {
  // A cooldown of 0 plays no animation, skips the loop below and restores the bursts at once,
  // unless a stop is requested.
  if (abilityData->Cooldown > 0) PlayCooldownAnimation(*abilityData);
  abilityData->SetInterruptableCooldownStartTimestamp(Loop::gameTime());
  // With a cooldown of 3 that begins at 10, the loop runs until 13. It goes frame by frame so that
  // a stop request is noticed by the next frame.
  const float end = Loop::gameTime() + abilityData->Cooldown;
  while (Loop::gameTime() < end && !token.stop_requested()) co_await nextFrame();

  // Cleared after a stop as well, so that the ability doesn't seem to be cooling down any longer.
  // The bursts are restored only if the cooldown has run its full length.
  abilityData->SetInterruptableCooldownStartTimestamp(std::nullopt);
  if (token.stop_requested()) co_return;
  for (const ProjectileDataPtr& projectileData : abilityData->ProjectilesData) projectileData->ResetBursts();
}

// Asks for the combat stance whatever the character's current one is, unlike HasClip().
void CharacterAbilityBehaviour::PlayCooldownAnimation(const ActionModeAbilityData& abilityData) {
  AnimationBehaviour* animation = GetAnimation();
  if (animation && animation->HasOptionalActionAnimation(abilityData.Id, CharacterStance::Combat,
                                                         AnimationClipPhase::None))
    animation->TriggerOptionalAction(abilityData.Id, abilityData.Cooldown);
}

// ---- Passive abilities

void CharacterAbilityBehaviour::TriggerPassiveAbility(AbilityTrigger trigger, CharacterBase* contextualTarget,
                                                      const EffectDataPtr& contextualEffect) {
  // Every hit comes here several times, mostly for nothing, so the usual case does without a task.
  if (AreAllCharactersThere())
    TriggerReadyPassiveAbilities(trigger, contextualTarget, contextualEffect);
  else
    forget(TriggerPassiveAbilityAsync(trigger, contextualTarget, contextualEffect));
}

Task<bool> CharacterAbilityBehaviour::TriggerPassiveAbilityAsync(AbilityTrigger trigger,
                                                                 Ref<CharacterBase> contextualTarget,
                                                                 EffectDataPtr contextualEffect) {
  while (!AreAllCharactersThere()) co_await nextFrame();
  // The parameters are held by value, because the caller's references may be gone after the frames
  // spent waiting.
  co_return TriggerReadyPassiveAbilities(trigger, contextualTarget.get(), contextualEffect);
}

// Also false before Initialize() has provided the controller, so early triggers wait instead of
// being lost.
bool CharacterAbilityBehaviour::AreAllCharactersThere() const {
  return GetCharactersController() && GetCharactersController()->IsInitialized();
}

bool CharacterAbilityBehaviour::TriggerReadyPassiveAbilities(AbilityTrigger trigger,
                                                             CharacterBase* contextualTarget,
                                                             const EffectDataPtr& contextualEffect) {
  const AbilitiesController* controller = GetAbilitiesController();
  const auto* ready = controller ? controller->TryGetPassiveAbilitiesByTrigger(trigger) : nullptr;
  if (!ready) return false;
  if (trigger == AbilityTrigger::OnSpawn) _character->SetOwnTargetValidity(true);
  // Goes from the last to the first: A, B and C are started as C, B and A. The loop runs over a
  // copy, so changes to the controller's list meanwhile can't disturb it.
  for (const AbilityDataPtr& ability : std::vector(ready->rbegin(), ready->rend()))
    forget(ActivateAbilityAsync(
        ability, {.ContextualTarget = contextualTarget, .ContextualEffect = contextualEffect}));
  // Says that there were abilities for the trigger, not that any of them was used:
  // ActivateAbilityAsync() may still refuse.
  return true;
}

void CharacterAbilityBehaviour::HandleCurrenlyPlayClipChanged(const AnimationClipInfo* clipInfo) {
  if (clipInfo && clipInfo->Selector == AnimationClipSelector::Victory)
    TriggerPassiveAbility(AbilityTrigger::OnVictory);
}

// ---- Synchronisation with the animator

AnimationBehaviour* CharacterAbilityBehaviour::GetAnimation() const {
  return _character ? _character->GetAnimationBehaviour().get() : nullptr;
}

bool CharacterAbilityBehaviour::HasClip(const ActionModeAbilityData& abilityData,
                                        AnimationClipPhase phase) const {
  const AnimationBehaviour* animation = GetAnimation();
  // The character needs no check of its own, since GetAnimation() returns null without one.
  return animation && animation->HasAbilityAnimation(abilityData.Id, _character->GetStance(), phase);
}

// Never completes for a looping clip.
Task<bool> CharacterAbilityBehaviour::WaitForAnimationCompletion(Clip clip) {
  // Until the clip has started, the animator still reports the progress of the previous one, which
  // could pass for the end of this one.
  if (!co_await WaitForClipToStart(clip)) co_return false;
  while (const AnimationBehaviour* animation = GetAnimation()) {
    // Tested before IsStillPlaying(), so a clip that has just ended counts as completed even if
    // the ability is interrupted in the same frame.
    if (!animation->IsClipLooped() && animation->CurrentStateInfo.normalizedTime >= 1) co_return true;
    if (!IsStillPlaying(clip)) break;
    co_await nextFrame();
  }
  co_return false;
}

// Returns false if the clip will not start, because the animator has changed to another state.
Task<bool> CharacterAbilityBehaviour::WaitForClipToStart(Clip clip) {
  while (const AnimationBehaviour* animation = GetAnimation()) {
    if (animation->GetCurrentClipInfo() == clip.Info) co_return true;
    if (!animation->activeAndEnabled() || !IsStillInUse(clip.Interruptions)) break;
    // Between the trigger and the change of state, the animator isn't in its ability state yet but
    // the parameter is still set. Only when neither holds has the clip lost its chance.
    if (animation->GetCurrentStateId() != CharacterAnimationUtils::State::Ability &&
        !animation->GetAnimator()->getBool(CharacterAnimationUtils::BoolParameter::IsAbilityTriggered))
      break;
    co_await nextFrame();
  }
  co_return false;
}

// The clip alone isn't enough: a later activation may play the same one, and the interruption
// count tells them apart.
bool CharacterAbilityBehaviour::IsStillPlaying(Clip clip) const {
  const AnimationBehaviour* animation = GetAnimation();
  return animation && animation->activeAndEnabled() && animation->GetCurrentClipInfo() == clip.Info &&
         IsStillInUse(clip.Interruptions);
}

}  // namespace Tessarin
