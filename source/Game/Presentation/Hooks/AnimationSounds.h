#pragma once
#include "framework/Sound/SoundEventBehaviour.h"

namespace engine {
struct StateInfo;
}

namespace Tessarin {

class BaseAnimatorState;

enum class AnimationState { Enter, Exit };

struct AnimationSFX {
  Text AnimationClipName;  // The name of one of the animator's states.
  Text SoundEvent;
  AnimationState activationState = AnimationState::Enter;
};

struct AnimatorSFXPlayerFields {
  List<AnimationSFX> _animationSFXs;
};

// Plays sounds when the animator on the same object enters or leaves certain states. These states need a
// BaseAnimatorState.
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

// Receives the events "PlaySFX" of animation clips. The event's text is the name of the sound.
class AnimationClipAudioEventListener : public Aldoran::Sound::SoundEventBehaviour {
 public:
  void PlaySFX(const Text& eventId) const { PostSoundEvent(eventId); }
};

}  // namespace Tessarin
