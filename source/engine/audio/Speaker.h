#pragma once
#include "engine/audio/Mixer.h"
#include "engine/audio/SoundCard.h"
#include "engine/audio/SoundPlayer.h"
#include "engine/audio/WaveFile.h"

namespace engine {

// Makes the game heard, either by a person or in a WAV file for later listening and measuring. There is at
// most one; open it before the game is launched. Without one the game is silent.
class Speaker {
 public:
  Speaker();  // Uses this machine's output; see SoundCard.h.
  // Writes a file with sixteen bits and two channels. It is as long as the game's time, even if the game runs
  // faster than real time, and it is the same for the same run. A text beside it, FILE.wav.txt, lists when
  // each sound began. Throws IoError.
  explicit Speaker(const std::string& waveFile);
  Speaker(const Speaker&) = delete;
  Speaker& operator=(const Speaker&) = delete;

  void update();  // Call it after each frame.
  // All sounds stop where they are, and go on from there.
  void setPaused(bool paused) { isPaused_ = paused; }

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
