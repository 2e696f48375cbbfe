#pragma once
#include "engine/audio/SoundPlayer.h"
#include "engine/audio/WaveFile.h"

struct ALCcontext_struct;
struct ALCdevice_struct;

namespace engine {

// Lets the game be heard: by a person, or by a WAV file that can be listened to and measured later. There is at most one,
// which is opened before the game is launched. Without one the game is silent, and its calls are only written down.
class Speaker {
 public:
  Speaker();  // Throws NotFoundError when the machine has no sound output.
  // Sixteen bits, two channels. It is as long as the game, even if that runs faster than real time, and the same for the
  // same run. A text beside it, FILE.wav.txt, says when which sound began.
  explicit Speaker(const std::string& waveFile);
  Speaker(const Speaker&) = delete;
  Speaker& operator=(const Speaker&) = delete;
  ~Speaker();

  void update();  // After each frame.
  void setPaused(bool paused);

 private:
  Speaker(ALCdevice_struct* device, const int* attributes, bool isRecording);
  void record(double seconds);

  ALCdevice_struct* device_;
  ALCcontext_struct* context_;
  std::optional<SoundPlayer> player_;
  std::optional<WaveFile> file_;
  std::ofstream story_;
  double secondsDue_ = 0;
  bool isPaused_ = false;
};

}  // namespace engine
