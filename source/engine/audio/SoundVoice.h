#pragma once
#include "engine/audio/SoundClip.h"

namespace engine {

// A clip that is being played. It ends with this object, which should have been silent for a moment then.
class SoundVoice {
 public:
  struct Settings {
    float pitch = 0;  // Semitones.
    bool loops = false;
    unsigned echo = 0;  // The hall that it sounds in, or none.
  };
  // Only a filled clip can be played. It waits for play().
  SoundVoice(std::shared_ptr<SoundClip> clip, const Settings& settings);
  SoundVoice(const SoundVoice&) = delete;
  SoundVoice& operator=(const SoundVoice&) = delete;
  ~SoundVoice();

  void play();
  void pause();  // play() goes on from there.
  // They begin on the same sample, and so stay together.
  static void playTogether(std::span<const std::unique_ptr<SoundVoice>> voices);

  void setVolume(float volume);  // From 0 to 1.
  void setSide(float side);      // From -1, left, to 1; not for clips with two channels.
  bool ended() const;

 private:
  std::shared_ptr<SoundClip> clip_;
  unsigned source_ = 0;  // 0 when too many sounds play.
};

}  // namespace engine
