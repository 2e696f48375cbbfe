#pragma once
#include "engine/audio/SoundClip.h"

namespace engine {

// A clip that is being played. Destroying this object stops it; fade it out first, or there is a click.
class SoundVoice {
 public:
  struct Settings {
    float pitch = 0;  // Semitones.
    bool loops = false;
    bool echoes = false;
  };
  // The clip must be filled. Nothing is heard before play(), so that the volume can be set first.
  SoundVoice(std::shared_ptr<const SoundClip> clip, const Settings& settings);
  SoundVoice(const SoundVoice&) = delete;
  SoundVoice& operator=(const SoundVoice&) = delete;
  ~SoundVoice();

  void play();
  void setVolume(float volume);  // From 0 to 1.
  void setSide(float side);      // From -1 (left) to 1 (right). Has no effect on clips with two channels.
  bool ended() const;

 private:
  std::shared_ptr<const SoundClip> clip_;
  unsigned source_ = 0;            // 0 when too many sounds play already.
  float volume_ = -1, side_ = -2;  // What the mixer was last told. Comparing is faster than telling it again.
};

}  // namespace engine
