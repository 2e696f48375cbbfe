#pragma once
#include "engine/audio/SoundClip.h"

namespace engine {

// A clip that is being played. It ends with this object, which should have been silent for a moment then.
class SoundVoice {
 public:
  struct Settings {
    float pitch = 0;  // Semitones.
    bool loops = false;
    bool echoes = false;
  };
  // Only a filled clip can be played. It waits for play(), so that its volume can be set before.
  SoundVoice(std::shared_ptr<const SoundClip> clip, const Settings& settings);
  SoundVoice(const SoundVoice&) = delete;
  SoundVoice& operator=(const SoundVoice&) = delete;
  ~SoundVoice();

  void play();
  void setVolume(float volume);  // From 0 to 1.
  void setSide(float side);      // From -1, left, to 1; not for clips with two channels.
  bool ended() const;

 private:
  std::shared_ptr<const SoundClip> clip_;
  unsigned source_ = 0;            // 0 when too many sounds play.
  float volume_ = -1, side_ = -2;  // What the mixer knows. Telling it takes longer than comparing.
};

}  // namespace engine
