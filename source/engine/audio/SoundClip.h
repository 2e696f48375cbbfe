#pragma once
#include <atomic>

#include "engine/audio/Samples.h"

namespace engine {

// A sound in the memory of the mixer. It stays there as long as a shared_ptr holds it.
class SoundClip {
 public:
  SoundClip() = default;
  SoundClip(const SoundClip&) = delete;
  SoundClip& operator=(const SoundClip&) = delete;
  ~SoundClip();

  void fill(const Samples& samples);  // Call it once, from any thread.
  bool isReady() const { return buffer_ != 0; }
  unsigned buffer() const { return buffer_; }
  float seconds() const { return seconds_; }

 private:
  float seconds_ = 0;
  std::atomic<unsigned> buffer_ = 0;
};

}  // namespace engine
