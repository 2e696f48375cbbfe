// The part of AnimationBehaviour that plays several clips in a row: for spawning, being knocked out and
// interacting.
#include "Core/ActionModeGameConstants.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "engine/animation/Animator.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

namespace Anim = CharacterAnimationUtils;

namespace {

// Waits for the default duration of the clip. A null clip counts as 0 seconds, so a caller can
// pass on what SetRandomAnimationClips returned without testing it first.
Task<> WaitForClip(const AnimationClipInfo* info) {
  return TaskUtils::WaitForSeconds(info ? info->GetDefaultDuration() : 0);
}

}  // namespace

// ---- Spawning

Task<> AnimationBehaviour::PlaySpawningSequenceAsync() {
  // Each run remembers its own number. If run 1 is waiting for a clip when run 2 starts, the
  // counter becomes 2, and run 1 leaves after its clip because 1 != 2. It then skips the alive
  // state, the invincibility and the event, which are left to run 2.
  const int sequence = ++_spawningSequencesStarted;
  // A run that was abandoned returns before it lowers the counter again. Starting from 0 drops
  // what it left behind, so the single decrement at the end is enough.
  _character->GetCharacterData()->SetIsInvincibleCounter(0);
  _character->ModifyInvincibilityCounter(true);
  while (OnSpawningCompleted.size() == 0 && activeAndEnabled()) co_await nextFrame();

  if (IsPlayingSpawnAnimation) {
    _animator->setBool(Anim::BoolParameter::IsSpawning, true);
    // The list is copied, so a change to SelectedSpawningClips during one of the waits doesn't
    // disturb the loop.
    const auto selectors =
        HasSelectedSpawningClips() ? SelectedSpawningClips : std::vector{AnimationClipSelector::Default};
    for (const AnimationClipSelector selector : selectors) {
      co_await PlaySpawnClipAsync(selector);
      if (sequence != _spawningSequencesStarted) co_return;  // It was despawned and spawned anew meanwhile.
    }
  }
  // The alive state is set before IsSpawning is cleared, so the animator already knows it when the
  // spawning ends. A character without health begins its knockout here.
  SetIsAlive(_character->GetHealth() > 0, _character->IsKneeingBeforeKnockedOut);
  _animator->setBool(Anim::BoolParameter::IsSpawning, false);
  _character->ModifyInvincibilityCounter(false);
  OnSpawningCompleted();
}

Task<> AnimationBehaviour::PlaySpawnClipAsync(AnimationClipSelector selector) {
  if (!HasAnimation(AnimationClipType::Spawn, selector)) co_return;
  while (!_isInitialized)
    co_await nextFrame();  // The hero is spawned before the mission has loaded the clips.
  const AnimationClipInfo* info = SetRandomAnimationClips(AnimationClipType::Spawn, selector);
  SetClipSpeedMultiplier(info, 0);
  // The trigger comes after the clip has been put into its slot, so that the state starts with the
  // chosen clip.
  _animator->setTrigger(Anim::TriggerParameter::Spawn);
  co_await WaitForClip(info);
}

// ---- Being knocked out

void AnimationBehaviour::SetIsAlive(bool isAlive, bool isKneeing) {
  using enum AnimationClipSelector;
  _isKnockedOutCompletedEventSent = false;
  // This also happens when the character is alive: a routine left over from an earlier knockout
  // would otherwise go on to Decay and destroy a revived character.
  stopRoutine(std::exchange(_knockOutRoutine, nullptr));
  _animator->setBool(Anim::BoolParameter::IsAlive, isAlive);
  if (isAlive) return;

  // Kneeling takes two clips, one to go down on the knees and one from there to the ground. If
  // either is missing, the character falls directly.
  const bool kneels = isKneeing && HasAnimation(AnimationClipType::KneeDown, Default) &&
                      HasAnimation(AnimationClipType::KnockedOut, KneeDownToKnockedOut);
  if (kneels)
    SetRandomAnimationClips(AnimationClipType::KneeDown);
  else
    SetRandomAnimationClips(
        AnimationClipType::KnockedOut,
        HasAnimation(AnimationClipType::KnockedOut, AliveToKnockedOut) ? AliveToKnockedOut : Default);
  _animator->setBool(Anim::BoolParameter::IsKneeing, kneels);
  // Nobody sees him fall who is hidden or has yet to be placed.
  if (activeAndEnabled()) _knockOutRoutine = startRoutine(kneels ? KneelDown() : FallDown());
}

// A routine that yields the result resumes once HasPlayedThrough is true for that state.
std::function<bool()> AnimationBehaviour::EndOf(std::int32_t stateId) const {
  return until([this, stateId] { return HasPlayedThrough(stateId); });
}

Steps AnimationBehaviour::KneelDown() {
  co_yield EndOf(Anim::State::KneeDown);
  // The slot is refilled and the flag cleared before FallDown starts, because FallDown waits for
  // the KnockedOut state to play through.
  SetRandomAnimationClips(AnimationClipType::KnockedOut, AnimationClipSelector::KneeDownToKnockedOut);
  _animator->setBool(Anim::BoolParameter::IsKneeing, false);
  co_yield FallDown();
}

Steps AnimationBehaviour::FallDown() {
  co_yield EndOf(Anim::State::KnockedOut);
  // The loop replaces the fall only after the fall has played through, or it would cut it short.
  // Without a looped clip the slot keeps the clip of the fall.
  if (HasAnimation(AnimationClipType::KnockedOut, AnimationClipSelector::LoopedKnockedOut))
    SetRandomAnimationClips(AnimationClipType::KnockedOut, AnimationClipSelector::LoopedKnockedOut);
  if (_character->HasTag("Human")) co_yield Decay();
}

Steps AnimationBehaviour::Decay() {
  co_yield seconds(ActionModeGameConstants::GetSecondsToWaitBeforeDecaying());
  // The end is fixed once, while each step is scaled by the frame time, so the depth hardly
  // depends on the frame rate: a speed of 0.5 for 2 seconds sinks the object by about 1 unit.
  for (const float end = Loop::gameTime() + ActionModeGameConstants::GetDecayDuration();
       Loop::gameTime() < end;) {
    transform().setPosition(transform().position() -
                            Vec3::up * (ActionModeGameConstants::GetDecaySpeed() * Loop::delta()));
    co_yield frame;
  }
  object().destroy();
}

// ---- Interacting

void AnimationBehaviour::SetIsInteracting(bool isInteracting, AnimationClipSelector selector) {
  _isInteracting = isInteracting;
  // While a task is running, a call only changes the flag, which the task reads by itself. The
  // task keeps the selector it was started with, and a second one never plays alongside it.
  if (isInteracting && (!_interactTask || _interactTask->done()))
    Catch(_interactTask.emplace(InteractAsync(selector)));
}

// Plays the In clip, holds the Perform clip until the flag is cleared, then plays the Out clip. If
// the flag is set again during the Out clip, the loop begins anew with the In clip.
Task<> AnimationBehaviour::InteractAsync(AnimationClipSelector selector) {
  do {
    _animator->setBool(Anim::BoolParameter::IsInteracting, true);
    // On a repeated round no frame passes between clearing and setting IsInteracting, so the
    // animator can still be in this state. The restart makes the In clip play from its beginning.
    if (IsIn(Anim::State::Interact)) RestartState(Anim::State::Interact);
    co_await WaitForClip(
        SetRandomAnimationClips(AnimationClipType::Interact, selector, AnimationClipPhase::In));

    // The length of this clip isn't awaited; only the flag ends this phase.
    SetRandomAnimationClips(AnimationClipType::Interact, selector, AnimationClipPhase::Perform);
    while (_isInteracting) co_await nextFrame();

    // The state has been running with the Perform clip, so it has to start over for the Out clip
    // to play in full.
    RestartState(Anim::State::Interact);
    co_await WaitForClip(
        SetRandomAnimationClips(AnimationClipType::Interact, selector, AnimationClipPhase::Out));
    _animator->setBool(Anim::BoolParameter::IsInteracting, false);
  } while (_isInteracting);
}

}  // namespace Tessarin
