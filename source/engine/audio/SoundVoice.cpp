#include "engine/audio/SoundVoice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

namespace engine {

SoundVoice::SoundVoice(std::shared_ptr<SoundClip> clip, const Settings& settings) : clip_(std::move(clip)) {
  alGetError();
  alGenSources(1, &source_);
  if (alGetError() != AL_NO_ERROR) source_ = 0;
  if (!source_) return;
  alSourcei(source_, AL_BUFFER, static_cast<ALint>(clip_->buffer()));
  alSourcei(source_, AL_LOOPING, settings.loops);
  alSourcef(source_, AL_PITCH, std::exp2(settings.pitch / 12));
  alSourcei(source_, AL_SOURCE_RELATIVE, AL_TRUE);
  alSourcef(source_, AL_ROLLOFF_FACTOR, 0);  // The player works out the distance itself.
  if (settings.echo) alSource3i(source_, AL_AUXILIARY_SEND_FILTER, static_cast<ALint>(settings.echo), 0, 0);
}

SoundVoice::~SoundVoice() {
  if (source_) alDeleteSources(1, &source_);
}

void SoundVoice::play() {
  if (source_) alSourcePlay(source_);
}
void SoundVoice::pause() {
  if (source_) alSourcePause(source_);
}
void SoundVoice::playTogether(std::span<const std::unique_ptr<SoundVoice>> voices) {
  std::vector<ALuint> sources;
  for (const auto& voice : voices)
    if (voice->source_) sources.push_back(voice->source_);
  alSourcePlayv(static_cast<ALsizei>(sources.size()), sources.data());
}

void SoundVoice::setVolume(float volume) {
  if (source_) alSourcef(source_, AL_GAIN, volume);
}
void SoundVoice::setSide(float side) {
  // On a half circle before the listener, so that nothing sounds in one ear only.
  if (source_) alSource3f(source_, AL_POSITION, side, 0, -std::sqrt(std::max(0.f, 1.3f - side * side)));
}
bool SoundVoice::ended() const {
  if (!source_) return true;
  ALint state = 0;
  alGetSourcei(source_, AL_SOURCE_STATE, &state);
  return state == AL_STOPPED;
}

}  // namespace engine
