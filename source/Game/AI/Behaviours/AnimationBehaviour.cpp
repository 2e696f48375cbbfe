/*
 * Drives a character's animator by putting clips from the animation template into slots, one per
 * stance and clip type, and then setting the parameters that move the animator between its states.
 * InitializeAsync fills the slots and switches the animator on. After that, the trigger functions
 * and the interruption setters follow one pattern: draw a random clip, equip it, set the speed,
 * then trigger or restart the state. The animator's states are connected on enabling and have
 * their leftovers ended on deactivation. The template can disappear before the character does, so
 * clip lookups have to cope with null.
 */
#include "Game/AI/Behaviours/AnimationBehaviour.h"

#include "Data/Animation/AnimationTemplate.h"
#include "Data/Combat/AbilitiesTemplate.h"
#include "Data/Templates/Databases.h"
#include "Game/AI/Behaviours/StanceBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Presentation/VFXPlayer.h"
#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/animation/Animator.h"

template struct reflect::Class<Tessarin::AnimationBehaviour, engine::Component,
                               Tessarin::AnimationBehaviourFields>;

namespace Tessarin {

namespace Anim = CharacterAnimationUtils;

void AnimationBehaviour::validate() {
  LinkRequired(*this, _character, "_character");
  if (!_animator) _animator = object().findBelow<Animator>(Search::All);
  if (!_vfxPlayer) _vfxPlayer = object().findBelow<VFXPlayer>(Search::All);
  // Objects whose name starts with "Base" may lack an animator, a graph and a template. The link
  // to the character is required even for them.
  if (object().name().starts_with("Base")) return;
  if (!_animator || !_animator->graph) ThrowMissingPart(*this, "_animator");
  if (!_animationTemplate) ThrowMissingPart(*this, "_animationTemplate");
}

void AnimationBehaviour::onCreated() {
  // The animator stays off until InitializeAsync has filled the slots, so that no state starts
  // without its clips.
  _animator->setEnabled(false);
  _animator->clipEvents = false;  // The states fire them, each on the right layer.
  _equippedClips.Attach(*_animator);
  _previousRotationAngle = transform().rotation().eulerAngles().y;
}

void AnimationBehaviour::onEnabled() {
  // Each state is connected with the entry for its id in _animatorStateInfos. TriggerAbility
  // resets the entry of the ability state when it restarts that state.
  for (CharacterAnimatorState* state : _animator->behaviours<CharacterAnimatorState>())
    state->Connect(*this, _animatorStateInfos[state->GetStateId()]);
  // Once a spawning sequence has been counted, enabling the component clears the flag, so that it
  // is not carried over from an earlier spawn.
  if (_spawningSequencesStarted > 0) _animator->setBool(Anim::BoolParameter::IsSpawning, false);
  if (const auto& stance = _character->GetStanceBehaviour())
    stance->OnStanceUpdated.add(this, &AnimationBehaviour::HandleStanceUpdated);
}

void AnimationBehaviour::onDisabled() {
  // Unlike in onEnabled, the character is tested for null, as it may already be gone when this
  // component is disabled.
  if (_character && _character->GetStanceBehaviour())
    _character->GetStanceBehaviour()->OnStanceUpdated.remove(this);
}

// The animator returns to its first state without leaving the present one, so the effects of the playing clip
// are ended here.
void AnimationBehaviour::onDeactivated() {
  // Both members are reset before the check for the animator, so they are cleared even when there
  // is none. The clip is cleared directly and not through SetCurrentClipInfo, so
  // OnCurrentlyPlayedClipChanged is not raised.
  CurrentStateInfo = {};
  _currentClipInfo = nullptr;
  if (!_animator) return;
  for (CharacterAnimatorState* state : _animator->behaviours<CharacterAnimatorState>())
    state->EndLeftovers(_animator->object());
}

// Waits frame by frame for the template's assets. The template is tested again in each round,
// because it can become null during the wait; in that case the task ends with _isInitialized unset
// and the animator still off.
Task<> AnimationBehaviour::InitializeAsync(Ref<const Databases> databases, bool isPlayingSpawnAnimation,
                                           EffectDataPtr critReactEffect,
                                           std::vector<AnimationClipSelector> spawningClips) {
  _databases = std::move(databases);
  // The clips are appended, so those already in the list stay selected.
  SelectedSpawningClips.insert(SelectedSpawningClips.end(), spawningClips.begin(), spawningClips.end());
  IsPlayingSpawnAnimation = isPlayingSpawnAnimation;
  while (_animationTemplate && !_animationTemplate->AreAssetsLoaded()) co_await nextFrame();
  if (!_animationTemplate) co_return;  // The fight has ended meanwhile.

  EquipInitialClips();
  if (critReactEffect) {
    constexpr float kDefaultCritReactDuration = 1.5f;
    // The effect lasts as long as one randomly drawn backward reaction in the combat stance, so
    // that the two end together. If there is no such clip, the default of 1.5 seconds applies.
    const AnimationClipInfo* clip = _animationTemplate->GetRandomClipInfo(
        AnimationClipType::Interrupted, CharacterStance::Combat, AnimationClipSelector::CritReactBackward,
        AnimationClipPhase::None);
    critReactEffect->Duration = clip && clip->Clip ? clip->GetDefaultDuration() : kDefaultCritReactDuration;
  }
  _isInitialized = true;
  // This comes last, because the states need the clips that EquipInitialClips has put into the
  // slots.
  _animator->setEnabled(true);
}

// The animator may be on an object below this one, since validate searches there, so this can
// differ from the component's own object.
SceneObject& AnimationBehaviour::GetSoundEmitter() const { return _animator->object(); }

// ---- The slots

void AnimationBehaviour::EquipInitialClips() {
  using enum AnimationClipType;
  const auto has = [this](AnimationClipType type) {
    return HasAnimation(type, AnimationClipSelector::Default);
  };
  _hasIdleBreaks = _animationTemplate->TryGetStateClips(IdleBreak);
  // Both directions are needed. A template with a clip for turning left but none for turning right
  // counts as having none, and the loop below then gives both slots the idle clip.
  _hasIdleRotateAnimations = has(RotateLeft) && has(RotateRight);
  _hasRunRotateAnimations = has(RunForwardLeft) && has(RunForwardRight);

  for (const CharacterStance stance : kCharacterStances) {
    // All types are filled before the substitutions that follow, because those copy the Idle and
    // RunForward slots of the same stance.
    for (const AnimationClipType type : GetAllAnimationClipTypes()) {
      const AnimationClipInfo* equipped = _equippedClips.Get(stance, type);
      // A slot that is already filled keeps its selector and draws a new clip for it; an empty one
      // starts with the default selector.
      SetRandomAnimationClip(type, stance, equipped ? equipped->Selector : AnimationClipSelector::Default);
    }
    // A character without clips for turning goes on standing or running.
    if (!_hasIdleRotateAnimations && has(Idle))
      for (const auto type : {RotateLeft, RotateRight})
        _equippedClips.Equip(stance, type, _equippedClips.Get(stance, Idle));
    if (!_hasRunRotateAnimations && has(RunForward))
      for (const auto type : {RunForwardLeft, RunForwardRight})
        _equippedClips.Equip(stance, type, _equippedClips.Get(stance, RunForward));
  }
  // The relaxed layer takes its times from the combat layer, which therefore needs a clip.
  if (!_equippedClips.Get(CharacterStance::Combat, IdleBreak))
    _equippedClips.Substitute(CharacterStance::Combat, IdleBreak,
                              _equippedClips.Get(CharacterStance::Combat, Idle));
}

const AnimationClipInfo* AnimationBehaviour::SetRandomAnimationClip(AnimationClipType type,
                                                                    CharacterStance stance,
                                                                    AnimationClipSelector selector,
                                                                    AnimationClipPhase phase) {
  const AnimationClipInfo* info = _animationTemplate
                                      ? _animationTemplate->GetRandomClipInfo(type, stance, selector, phase)
                                      : nullptr;  // The fight has ended, and what had begun in it goes on.
  // A null result is passed on as well, so the slot is not silently left with the clip of an
  // earlier call.
  _equippedClips.Equip(stance, type, info);
  return info;
}

const AnimationClipInfo* AnimationBehaviour::SetRandomAnimationClips(AnimationClipType type,
                                                                     AnimationClipSelector selector,
                                                                     AnimationClipPhase phase) {
  // Each stance draws its own clip, so the slots are ready whichever stance is shown. The caller
  // gets the clip of the character's present stance, and it is this clip that later determines the
  // speed.
  for (const CharacterStance stance : kCharacterStances)
    SetRandomAnimationClip(type, stance, selector, phase);
  return _equippedClips.Get(_character->GetStance(), type);
}

bool AnimationBehaviour::FindEquippedAnimationClipInfos(
    std::int32_t stateId, int layer, std::vector<const AnimationClipInfo*>& clipInfos) const {
  // The results are appended to the caller's list, which may not be empty, so success is judged by
  // its growth and not by its size.
  const std::size_t before = clipInfos.size();
  // The layers alternate between the stances: layers 0 and 2 use stance value 0, layers 1 and 3
  // use stance value 1.
  for (const AnimationClipType type : GetAnimationClipTypes(stateId))
    if (const AnimationClipInfo* info = _equippedClips.Get(static_cast<CharacterStance>(layer % 2), type))
      clipInfos.push_back(info);
  return clipInfos.size() > before;
}

// ---- The playing clips

void AnimationBehaviour::SetCurrentClipInfo(const AnimationClipInfo* clipInfo) {
  // The member is replaced before the event is raised, so listeners that ask for the current clip
  // get the new one. Setting the same clip again raises nothing.
  if (std::exchange(_currentClipInfo, clipInfo) != clipInfo) OnCurrentlyPlayedClipChanged(clipInfo);
}

std::string_view AnimationBehaviour::GetCurrentStateName() const {
  // A state without a known name gives an empty text.
  return Anim::State::TryGetName(GetCurrentStateId()).value_or("");
}

float AnimationBehaviour::GetCurrentClipElapsedTime() const {
  // The normalized time goes on counting when a clip loops, so only its fraction is used. At 2.25
  // in a clip of 2 seconds, the result is 0.25 * 2 = 0.5 seconds.
  return repeat(CurrentStateInfo.normalizedTime, 1) * CurrentStateInfo.length;
}

void AnimationBehaviour::RestartState(std::int32_t stateId) {
  constexpr int kMasterLayer = 0;
  _animator->play(stateId, kMasterLayer, 0);
}

// ---- Parameters

bool AnimationBehaviour::AreAnimationsChained() const {
  return _animator->getBool(Anim::BoolParameter::AreAnimationsChained);
}
void AnimationBehaviour::SetAreAnimationsChained(bool areChained) {
  _animator->setBool(Anim::BoolParameter::AreAnimationsChained, areChained);
}
bool AnimationBehaviour::IsClipLooped() const {
  return _animator->getBool(Anim::BoolParameter::IsClipLooped);
}
void AnimationBehaviour::SetIsClipLooped(bool isLooped) {
  _animator->setBool(Anim::BoolParameter::IsClipLooped, isLooped);
}

AnimationClipInfo::PlayClipMode AnimationBehaviour::GetCurrentClipPlayMode() const {
  // The mode is stored in the animator and not in a member, so the graph and this class share one
  // value. The cast does not check the range.
  return static_cast<AnimationClipInfo::PlayClipMode>(_animator->getInt(Anim::IntParameter::PlayMode));
}

void AnimationBehaviour::SetCurrentClipPlayMode(AnimationClipInfo::PlayClipMode playMode) {
  _animator->setInt(Anim::IntParameter::PlayMode, static_cast<int>(playMode));
}

// Several kinds of animation share this one parameter, so the last call decides. Without clip
// information it keeps its previous value.
void AnimationBehaviour::SetClipSpeedMultiplier(const AnimationClipInfo* clipInfo, float overrideDuration) {
  if (!clipInfo) return;
  const bool isOverridden = overrideDuration > 0 && clipInfo->Clip;
  // To fit a clip of 2 seconds into 0.5 seconds, the speed becomes 2 / 0.5 = 4. An override of 0
  // or less, or an entry without a clip, falls back to the entry's own multiplier.
  _animator->setFloat(Anim::FloatParameter::ClipSpeedMultiplier,
                      isOverridden ? clipInfo->Clip->length() / overrideDuration : clipInfo->SpeedMultiplier);
}

// ---- Single animations

std::optional<AnimationClipSelector> AnimationBehaviour::TryGetSelectorOf(const Text& abilityId) const {
  // There is no database before InitializeAsync has been called. That case and an unknown id both
  // give an empty result, on which the callers trigger nothing.
  const AbilityData* ability =
      _databases ? _databases->AbilityDatabase->TryGetAbilityData(abilityId) : nullptr;
  return ability ? std::optional(ability->AnimationClipSelector) : std::nullopt;
}

const AnimationClipInfo* AnimationBehaviour::TriggerAbility(AnimationClipSelector selector,
                                                            AnimationClipPhase phase,
                                                            float overrideDuration) {
  // The clips must be in their slots before the state is entered or restarted below.
  const AnimationClipInfo* info = SetRandomAnimationClips(AnimationClipType::Ability, selector, phase);
  SetClipSpeedMultiplier(info, overrideDuration);
  // An ability that follows another while the state is still active has no transition to wait for,
  // so the state is restarted from its beginning.
  if (IsIn(Anim::State::Ability)) {
    RestartState(Anim::State::Ability);
    // Emptied so that the values of the previous ability are not taken for those of the new one.
    _animatorStateInfos[Anim::State::Ability] = {};
  } else {
    _animator->setBool(Anim::BoolParameter::IsAbilityTriggered, true);
  }
  return info;
}

const AnimationClipInfo* AnimationBehaviour::TriggerAbility(const Text& abilityId, AnimationClipPhase phase,
                                                            float overrideDuration) {
  const auto selector = TryGetSelectorOf(abilityId);
  // Null has two meanings for the caller: the id is unknown and nothing was triggered, or no clip
  // was found although the state was triggered.
  return selector ? TriggerAbility(*selector, phase, overrideDuration) : nullptr;
}

const AnimationClipInfo* AnimationBehaviour::TriggerOptionalAction(AnimationClipSelector selector,
                                                                   float overrideDuration) {
  const AnimationClipInfo* info = SetRandomAnimationClips(AnimationClipType::OptionalAction, selector);
  SetClipSpeedMultiplier(info, overrideDuration);
  _animator->setTrigger(Anim::TriggerParameter::OptionalAction);
  return info;
}

const AnimationClipInfo* AnimationBehaviour::TriggerOptionalAction(const Text& abilityId,
                                                                   float overrideDuration) {
  const auto selector = TryGetSelectorOf(abilityId);
  return selector ? TriggerOptionalAction(*selector, overrideDuration) : nullptr;
}

const AnimationClipInfo* AnimationBehaviour::TriggerDamaged() {
  // Tested before anything is changed, so a refused reaction leaves the slots and a running idle
  // break alone.
  if (!CanTriggerDamaged) return nullptr;
  const AnimationClipInfo* info = SetRandomAnimationClips(AnimationClipType::Damaged);
  _animator->setTrigger(Anim::TriggerParameter::Damaged);
  CancelIdleBreak();
  return info;
}

const AnimationClipInfo* AnimationBehaviour::TriggerAnimation(AnimationClipType type,
                                                              AnimationClipSelector selector,
                                                              AnimationClipPhase phase,
                                                              float overrideDuration) {
  // Not every argument is used for each type: a damage reaction ignores all of them but the type,
  // and an optional action ignores the phase. Types other than these three return null and change
  // nothing.
  switch (type) {
    case AnimationClipType::Ability: return TriggerAbility(selector, phase, overrideDuration);
    case AnimationClipType::Damaged: return TriggerDamaged();
    case AnimationClipType::OptionalAction: return TriggerOptionalAction(selector, overrideDuration);
    default: return nullptr;
  }
}

void AnimationBehaviour::TriggerIdleBreak() {
  const CharacterStance stance = _character->GetStance();
  // The template is asked and not the slot, because EquipInitialClips may have put an idle clip
  // into the combat slot as a substitute.
  if (!HasAnimation(AnimationClipType::IdleBreak, AnimationClipSelector::Default, stance)) return;
  // Only the slot of the present stance is drawn anew. In the relaxed stance, the combat slot
  // keeps its clip, whose duration is needed below.
  const AnimationClipInfo* info = SetRandomAnimationClip(AnimationClipType::IdleBreak, stance);

  // A relaxed clip plays in the time of the combat layer's clip, and is slowed down or sped up to its own.
  float speed = 1;
  // The test for a positive duration also prevents a division by zero; the speed then stays 1.
  if (stance == CharacterStance::Relaxed && info && info->GetDefaultDuration() > 0) {
    const AnimationClipInfo* combat =
        _equippedClips.Get(CharacterStance::Combat, AnimationClipType::IdleBreak);
    // With a combat clip of 4 seconds and a relaxed one of 2 seconds, the speed is 4 / 2 = 2.
    // Without a combat clip, 1 second is assumed for it.
    speed = (combat ? combat->GetDefaultDuration() : 1) / info->GetDefaultDuration();
  }
  _animator->setFloat(Anim::FloatParameter::ClipSpeedMultiplier, speed);
  _animator->setTrigger(Anim::TriggerParameter::IdleBreak);
}

void AnimationBehaviour::CancelIdleBreak() {
  // Set only during an idle break, so that no unused trigger is left behind to cancel a later one.
  if (IsIn(Anim::State::IdleBreak)) _animator->setTrigger(Anim::TriggerParameter::CancelIdleBreak);
}

bool AnimationBehaviour::HasAnimation(AnimationClipType type, AnimationClipSelector selector,
                                      CharacterStance stance, AnimationClipPhase phase) const {
  // The template is released with the mission's assets, a few frames before the character is destroyed.
  return _animationTemplate && _animationTemplate->HasAnimationClip(type, stance, selector, phase);
}

bool AnimationBehaviour::HasAnimation(AnimationClipType type, const Text& abilityId, CharacterStance stance,
                                      AnimationClipPhase phase) const {
  const auto selector = TryGetSelectorOf(abilityId);
  // An unknown ability counts as having no animation.
  return selector && HasAnimation(type, *selector, stance, phase);
}

bool AnimationBehaviour::HasAbilityAnimation(const Text& abilityId, CharacterStance stance,
                                             AnimationClipPhase phase) const {
  return HasAnimation(AnimationClipType::Ability, abilityId, stance, phase);
}

bool AnimationBehaviour::HasOptionalActionAnimation(const Text& abilityId, CharacterStance stance,
                                                    AnimationClipPhase phase) const {
  return HasAnimation(AnimationClipType::OptionalAction, abilityId, stance, phase);
}

// ---- Interruptions

const AnimationClipInfo* AnimationBehaviour::SetIsStunned(bool isStunned, AnimationClipPhase phase) {
  // In this and the following setters, the flag must change before SetIsInterrupted is called,
  // because that function works from the result of IsInterrupted.
  _isStunned = isStunned;
  return SetIsInterrupted(AnimationClipSelector::Stun, phase);
}

const AnimationClipInfo* AnimationBehaviour::SetIsFeared(bool isFeared, AnimationClipPhase phase) {
  _isFeared = isFeared;
  return SetIsInterrupted(AnimationClipSelector::Fear, phase);
}

const AnimationClipInfo* AnimationBehaviour::SetIsDashing(bool isDashing, AnimationClipPhase phase) {
  _isDashing = isDashing;
  return SetIsInterrupted(AnimationClipSelector::Dash, phase);
}

const AnimationClipInfo* AnimationBehaviour::SetIsPushed(bool isPushed, bool isBackward,
                                                         AnimationClipPhase phase) {
  _isPushed = isPushed;
  return SetIsInterrupted(
      isBackward ? AnimationClipSelector::PushedBackward : AnimationClipSelector::PushedForward, phase);
}

// Unlike the other setters it returns no clip, so the caller can't learn the length of the
// reaction from it.
void AnimationBehaviour::SetIsCriticallyHit(bool isCriticallyHit, bool isBackward) {
  _isCriticallyHit = isCriticallyHit;
  SetIsInterrupted(
      isBackward ? AnimationClipSelector::CritReactBackward : AnimationClipSelector::CritReactForward,
      AnimationClipPhase::None);
}

const AnimationClipInfo* AnimationBehaviour::SetIsInterrupted(AnimationClipSelector selector,
                                                              AnimationClipPhase phase) {
  _animator->setBool(Anim::BoolParameter::IsInterrupted, IsInterrupted());
  // When the last interruption ends, the slots are left as they are and the cleared parameter
  // alone lets the animator leave the state.
  if (!IsInterrupted()) return nullptr;
  const AnimationClipInfo* info = SetRandomAnimationClips(AnimationClipType::Interrupted, selector, phase);
  // An override of 0 selects the clip's own speed, which replaces a speed left by an earlier
  // ability.
  SetClipSpeedMultiplier(info, 0);
  // If one interruption follows another, the parameter is already true and causes no new
  // transition, so the state is restarted to show the new clip.
  if (IsIn(Anim::State::Interrupted)) RestartState(Anim::State::Interrupted);
  return info;
}

// Both values are saved before they are cleared. Calls must alternate with
// HandleScriptedSequenceDeactivated, since a second activation in a row would save the cleared
// values over the original ones.
void AnimationBehaviour::HandleScriptedSequenceActivated() {
  _wereAnimationsChainedBeforeScriptedSequence = AreAnimationsChained();
  _wasAnimationsLoopedBeforeScriptedSequence = IsClipLooped();
  SetAreAnimationsChained(false);
  SetIsClipLooped(false);
}

// Brings back the saved values, which replace anything set during the sequence.
void AnimationBehaviour::HandleScriptedSequenceDeactivated() {
  SetAreAnimationsChained(_wereAnimationsChainedBeforeScriptedSequence);
  SetIsClipLooped(_wasAnimationsLoopedBeforeScriptedSequence);
}

}  // namespace Tessarin
