#pragma once
#include <atomic>

#include "engine/audio/Samples.h"

namespace engine {

// Samples in the memory of the sound output. Whoever plays it holds it.
class SoundClip {
 public:
  SoundClip() = default;
  SoundClip(const SoundClip&) = delete;
  SoundClip& operator=(const SoundClip&) = delete;
  ~SoundClip();

  void fill(const Samples& samples);  // Once, by any thread.
  // 0 until it has been filled.
  unsigned buffer() const { return buffer_; }

 private:
  std::atomic<unsigned> buffer_ = 0;
};

}  // namespace engine
