#pragma once
#include "engine/audio/Mixer.h"
#include "engine/audio/SoundCard.h"
#include "engine/audio/SoundPlayer.h"
#include "engine/audio/WaveFile.h"

namespace engine {

// Lets the game be heard: by a person, or by a WAV file that can be listened to and measured later. There is at most one,
// which is opened before the game is launched. Without one the game is silent.
class Speaker {
 public:
  Speaker();  // On this machine's output, see SoundCard.h.
  // Sixteen bits, two channels. It is as long as the game, even if that runs faster than real time, and the same for the
  // same run. A text beside it, FILE.wav.txt, says when which sound began. Throws IoError.
  explicit Speaker(const std::string& waveFile);
  Speaker(const Speaker&) = delete;
  Speaker& operator=(const Speaker&) = delete;

  void update();                                       // After each frame.
  void setPaused(bool paused) { isPaused_ = paused; }  // Everything stands still, and goes on from there.

 private:
  void record(double seconds);

  std::atomic<bool> isPaused_ = false;
  Mixer mixer_;
  SoundPlayer player_;
  std::optional<SoundCard> card_;

  std::optional<WaveFile> file_;
  std::ofstream story_;
  double secondsDue_ = 0;
};

}  // namespace engine
