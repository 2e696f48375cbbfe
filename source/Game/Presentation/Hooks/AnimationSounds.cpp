/*
 * Turns changes of animator states, and events in clips, into sounds. While it is enabled, the
 * first component subscribes to the animator's state behaviours, and both callbacks end in Post(),
 * which looks for matching rules. The second one needs no subscription, since clip events call it
 * directly.
 */
#include "Game/Presentation/Hooks/AnimationSounds.h"

#include "Game/Presentation/FxHelper.h"
#include "Utilities/Animation/BaseAnimatorState.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::AnimatorSFXPlayer, engine::Component,
                               Tessarin::AnimatorSFXPlayerFields>;
template struct reflect::Class<Tessarin::AnimationClipAudioEventListener, engine::Component>;
template struct engine::Callable<&Tessarin::AnimationClipAudioEventListener::PlaySFX>;

namespace Tessarin {

void AnimatorSFXPlayer::onEnabled() {
  auto* animator = object().find<Animator>();
  if (!animator) return;
  for (BaseAnimatorState* state : animator->behaviours<BaseAnimatorState>()) {
    state->OnAnimatorStateEnter.add(this, &AnimatorSFXPlayer::OnAnimatorStateEnter);
    state->OnAnimatorStateExit.add(this, &AnimatorSFXPlayer::OnAnimatorStateExit);
    _baseAnimatorStates.emplace_back(state);
  }
}

void AnimatorSFXPlayer::onDisabled() {
  // The list is emptied here, so that enabling the component again starts with a new one.
  for (const Ref<BaseAnimatorState>& state : std::exchange(_baseAnimatorStates, {})) {
    if (!state) continue;
    state->OnAnimatorStateEnter.remove(this);
    state->OnAnimatorStateExit.remove(this);
  }
}

void AnimatorSFXPlayer::Post(const StateInfo& state, AnimationState moment) const {
  // The search goes on after a match, so several rules can play sounds for the same state and
  // moment.
  for (const AnimationSFX& rule : _animationSFXs)
    if (rule.activationState == moment && nameHash(rule.AnimationClipName) == state.nameHash)
      FxHelper::TriggerSoundEvent(rule.SoundEvent, &object());
}

}  // namespace Tessarin
