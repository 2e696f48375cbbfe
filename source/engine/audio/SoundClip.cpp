#include "engine/audio/SoundClip.h"

#include <AL/al.h>

namespace engine {

SoundClip::~SoundClip() {
  if (const ALuint buffer = buffer_) alDeleteBuffers(1, &buffer);
}

void SoundClip::fill(const Samples& samples) {
  std::vector<std::int16_t> numbers(samples.values.size());
  std::ranges::transform(samples.values, numbers.begin(), toSixteenBits);
  ALuint buffer = 0;
  alGenBuffers(1, &buffer);
  alBufferData(buffer, samples.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, numbers.data(),
               static_cast<ALsizei>(numbers.size() * sizeof(std::int16_t)), Samples::rate);
  seconds_ = samples.seconds();
  buffer_ = buffer;
}

}  // namespace engine
