#include "engine/audio/Mixer.h"

#include <AL/al.h>
#include <AL/alc.h>
#define ALC_ALEXT_PROTOTYPES
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>

#include "engine/audio/Samples.h"

namespace engine {
namespace {

// Decibels that are added to everything, because a single sound can only be lowered. The limiter keeps the
// sum in range.
constexpr float master = 6;

// With the rate of the clips, nothing has to be converted. Two plain channels suit the way in which sounds
// are placed.
constexpr std::array attributes = {ALC_FORMAT_CHANNELS_SOFT,
                                   ALC_STEREO_SOFT,
                                   ALC_FORMAT_TYPE_SOFT,
                                   ALC_SHORT_SOFT,
                                   ALC_FREQUENCY,
                                   Samples::rate,
                                   ALC_HRTF_SOFT,
                                   ALC_FALSE,
                                   0};

// Keeps OpenAL from connecting to the machine's sound server, as it only mixes here. Must run before there
// are threads.
const int ownOutputs = setenv("ALSOFT_DRIVERS", "null", 0);

unsigned makeHall() {
  ALuint effect = 0, slot = 0;
  alGenEffects(1, &effect);
  alEffecti(effect, AL_EFFECT_TYPE, AL_EFFECT_REVERB);
  alEffectf(effect, AL_REVERB_DECAY_TIME, 1.1f);
  alEffectf(effect, AL_REVERB_GAIN, 0.25f);
  alEffectf(effect, AL_REVERB_GAINHF, 0.6f);
  alGenAuxiliaryEffectSlots(1, &slot);
  alAuxiliaryEffectSloti(slot, AL_EFFECTSLOT_EFFECT, static_cast<ALint>(effect));
  alDeleteEffects(1, &effect);  // The slot has a copy.
  return slot;
}

}  // namespace

Mixer::Mixer() : device_(alcLoopbackOpenDeviceSOFT(nullptr)) {
  context_ = device_ ? alcCreateContext(device_, attributes.data()) : nullptr;
  if (!context_) {
    if (device_) alcCloseDevice(device_);
    throw NotFoundError("OpenAL can't mix sounds here");
  }
  alcMakeContextCurrent(context_);
  alListenerf(AL_GAIN, fromDecibels(master));
  hall_ = makeHall();
}

Mixer::~Mixer() {
  alDeleteAuxiliaryEffectSlots(1, &hall_);
  hall_ = 0;
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(context_);
  alcCloseDevice(device_);
}

void Mixer::mix(std::span<std::int16_t> samples) {
  alcRenderSamplesSOFT(device_, samples.data(), static_cast<ALCsizei>(samples.size() / 2));
}

}  // namespace engine
