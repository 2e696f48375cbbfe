#pragma once
#include <span>

struct ALCcontext_struct;
struct ALCdevice_struct;

namespace engine {

// Adds up all sounds that play. It goes on whatever happens to the machine's output, so nobody has to care about that.
// There is at most one. Clips, voices and music streams need it, and must be gone before it.
class Mixer {
 public:
  Mixer();  // Throws NotFoundError when OpenAL can't do it.
  Mixer(const Mixer&) = delete;
  Mixer& operator=(const Mixer&) = delete;
  ~Mixer();

  // The next moments of sound, left and right in turn. Any thread may ask, but only one at a time.
  void mix(std::span<std::int16_t> samples);

  static unsigned hall() { return hall_; }  // The echo in which a voice can sound.

 private:
  static inline unsigned hall_ = 0;

  ALCdevice_struct* device_;
  ALCcontext_struct* context_;
};

}  // namespace engine
