#pragma once
#include "framework/Sound/SoundEventBehaviour.h"

namespace engine {
struct StateInfo;
}

namespace Tessarin {

class BaseAnimatorState;

enum class AnimationState { Enter, Exit };

struct AnimationSFX {
  Text AnimationClipName;  // The name of a state of the animator.
  Text SoundEvent;
  AnimationState activationState = AnimationState::Enter;
};

struct AnimatorSFXPlayerFields {
  List<AnimationSFX> _animationSFXs;
};

// Posts sounds when the animator on its object enters and leaves states. Those states need a BaseAnimatorState.
class AnimatorSFXPlayer : public Component, AnimatorSFXPlayerFields {
 public:
  void OnAnimatorStateEnter(const StateInfo& state) { Post(state, AnimationState::Enter); }
  void OnAnimatorStateExit(const StateInfo& state) { Post(state, AnimationState::Exit); }

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  void Post(const StateInfo& state, AnimationState moment) const;

  std::vector<Ref<BaseAnimatorState>> _baseAnimatorStates;
};

// Receives the clip events that name "PlaySFX". The text of such an event is the sound.
class AnimationClipAudioEventListener : public Aldoran::Sound::SoundEventBehaviour {
 public:
  void PlaySFX(const Text& eventId) const { PostSoundEvent(eventId); }
};

}  // namespace Tessarin
