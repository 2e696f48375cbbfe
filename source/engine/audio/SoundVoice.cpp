#include "engine/audio/SoundVoice.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/audio/Mixer.h"

namespace engine {

SoundVoice::SoundVoice(std::shared_ptr<const SoundClip> clip, const Settings& settings)
    : clip_(std::move(clip)) {
  alGetError();
  alGenSources(1, &source_);
  if (alGetError() != AL_NO_ERROR) source_ = 0;
  if (!source_) return;
  alSourcei(source_, AL_BUFFER, static_cast<ALint>(clip_->buffer()));
  alSourcei(source_, AL_LOOPING, settings.loops);
  alSourcef(source_, AL_PITCH, std::exp2(settings.pitch / 12));
  alSourcei(source_, AL_SOURCE_RELATIVE, AL_TRUE);
  alSourcef(source_, AL_ROLLOFF_FACTOR, 0);  // The player works out the distance itself.
  if (settings.echoes) alSource3i(source_, AL_AUXILIARY_SEND_FILTER, static_cast<ALint>(Mixer::hall()), 0, 0);
}

SoundVoice::~SoundVoice() {
  if (source_) alDeleteSources(1, &source_);
}

void SoundVoice::play() {
  if (source_) alSourcePlay(source_);
}

void SoundVoice::setVolume(float volume) {
  constexpr float difference = 0.002f;  // Nobody hears less.
  if (!source_ || (std::abs(volume - volume_) < difference && volume != 0)) return;
  if (volume != volume_) alSourcef(source_, AL_GAIN, volume);
  volume_ = volume;
}

void SoundVoice::setSide(float side) {
  constexpr float difference = 0.02f;
  if (!source_ || std::abs(side - side_) < difference) return;
  side_ = side;
  // On a half circle before the listener, so that nothing sounds in one ear only.
  alSource3f(source_, AL_POSITION, side, 0, -std::sqrt(std::max(0.f, 1.3f - side * side)));
}

bool SoundVoice::ended() const {
  if (!source_) return true;
  ALint state = 0;
  alGetSourcei(source_, AL_SOURCE_STATE, &state);
  return state == AL_STOPPED;
}

}  // namespace engine
