#include "engine/audio/Speaker.h"

#include <AL/alc.h>
#define ALC_ALEXT_PROTOTYPES
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <fmt/format.h>

namespace engine {
namespace {

// At the rate of the clips, music needs no conversion. The places of sounds are meant for two plain channels.
constexpr std::array usual = {ALC_FREQUENCY, Samples::rate, ALC_HRTF_SOFT, ALC_FALSE, 0};
constexpr std::array recording = {ALC_FORMAT_CHANNELS_SOFT,
                                  ALC_STEREO_SOFT,
                                  ALC_FORMAT_TYPE_SOFT,
                                  ALC_SHORT_SOFT,
                                  ALC_FREQUENCY,
                                  Samples::rate,
                                  ALC_HRTF_SOFT,
                                  ALC_FALSE,
                                  0};

}  // namespace

Speaker::Speaker(ALCdevice_struct* device, const int* attributes, bool isRecording) : device_(device) {
  context_ = device_ ? alcCreateContext(device_, attributes) : nullptr;
  if (!context_) {
    if (device_) alcCloseDevice(device_);
    throw NotFoundError("the machine has no sound output");
  }
  alcMakeContextCurrent(context_);
  player_.emplace(!isRecording);
}

Speaker::Speaker() : Speaker(alcOpenDevice(nullptr), usual.data(), false) {}

Speaker::Speaker(const std::string& waveFile)
    : Speaker(alcLoopbackOpenDeviceSOFT(nullptr), recording.data(), true) {
  file_.emplace(waveFile, 2);
  story_.open(waveFile + ".txt");
}

Speaker::~Speaker() {
  player_.reset();
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(context_);
  alcCloseDevice(device_);
}

void Speaker::update() {
  if (file_) player_->finishSounds();
  player_->update(Loop::unscaledDelta());
  if (file_) record(Loop::unscaledDelta());
}

void Speaker::record(double seconds) {
  for (const std::string& line : player_->takeStory())
    story_ << fmt::format("{:8.2f}  {}\n", file_->seconds(), line);
  secondsDue_ += seconds;
  const int frames = static_cast<int>(secondsDue_ * Samples::rate);
  secondsDue_ -= static_cast<double>(frames) / Samples::rate;
  std::vector<std::int16_t> numbers(2 * static_cast<std::size_t>(frames));
  alcRenderSamplesSOFT(device_, numbers.data(), frames);
  file_->add(numbers);
}

void Speaker::setPaused(bool paused) {
  if (file_ || std::exchange(isPaused_, paused) == paused) return;
  paused ? alcDevicePauseSOFT(device_) : alcDeviceResumeSOFT(device_);
}

}  // namespace engine
