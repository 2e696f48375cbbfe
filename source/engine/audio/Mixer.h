#pragma once
#include <span>

struct ALCcontext_struct;
struct ALCdevice_struct;

namespace engine {

// Adds up all sounds that play. It keeps running when the machine's sound output fails, so nobody has to
// handle that. There is at most one. Clips, voices and music streams need it, and must be destroyed before
// it.
class Mixer {
 public:
  Mixer();  // Throws NotFoundError when OpenAL can't mix into memory.
  Mixer(const Mixer&) = delete;
  Mixer& operator=(const Mixer&) = delete;
  ~Mixer();

  // Writes the next samples, left and right in turn. Any thread may call it, but only one at a time.
  void mix(std::span<std::int16_t> samples);

  static unsigned hall() { return hall_; }  // The echo in which a voice can sound.

 private:
  static inline unsigned hall_ = 0;

  ALCdevice_struct* device_;
  ALCcontext_struct* context_;
};

}  // namespace engine
