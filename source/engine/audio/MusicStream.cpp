#include "engine/audio/MusicStream.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/audio/Mixer.h"

namespace engine {
namespace {

constexpr std::size_t blockLength = 8192, blocks = 12;  // In moments: 0.19 seconds each.

ALint valueOf(ALuint source, ALenum name) {
  ALint value = 0;
  alGetSourcei(source, name, &value);
  return value;
}

}  // namespace

MusicStream::MusicStream(std::shared_ptr<const MusicFile> music, const Settings& settings)
    : music_(std::move(music)), loops_(settings.loops), next_(settings.start), position_(settings.start) {
  sources_.resize(music_->layers());
  buffers_.resize(music_->layers());
  alGenSources(static_cast<ALsizei>(sources_.size()), sources_.data());
  for (std::size_t layer = 0; layer < sources_.size(); ++layer) {
    buffers_[layer].resize(blocks);
    alGenBuffers(blocks, buffers_[layer].data());
    alSourcef(sources_[layer], AL_GAIN, 0);
    alSource3i(sources_[layer], AL_AUXILIARY_SEND_FILTER, static_cast<ALint>(Mixer::hall()), 0, 0);
  }
  if (!settings.inBackground) return;
  thread_ = std::jthread([this](const std::stop_token& end) {
    std::unique_lock lock(mutex_);
    do readOn();
    while (
        !ending_.wait_for(lock, end, std::chrono::milliseconds(100), [&] { return end.stop_requested(); }));
  });
}

MusicStream::~MusicStream() {
  if (thread_.joinable()) {
    thread_.request_stop();
    thread_.join();
  }
  alDeleteSources(static_cast<ALsizei>(sources_.size()), sources_.data());
  for (const auto& buffers : buffers_) alDeleteBuffers(blocks, buffers.data());
}

void MusicStream::setVolume(std::size_t layer, float volume) { alSourcef(sources_[layer], AL_GAIN, volume); }

void MusicStream::readOn() {
  forgetPlayed();
  fillUp();
  keepPlaying();
}

void MusicStream::forgetPlayed() {
  std::size_t played = queued_;
  for (const ALuint source : sources_)
    played = std::min(played, static_cast<std::size_t>(valueOf(source, AL_BUFFERS_PROCESSED)));
  std::array<ALuint, blocks> taken;
  for (const ALuint source : sources_)
    alSourceUnqueueBuffers(source, static_cast<ALsizei>(played), taken.data());
  queued_ -= played;
  for (; played > 0; --played) {
    position_ = position_ + blockLength;
    if (position_ < music_->length()) continue;
    position_ = loops_ ? position_ - music_->length() : music_->length();
    ++passes_;
  }
}

void MusicStream::fillUp() {
  std::array<std::int16_t, 2 * blockLength> samples;
  for (; queued_ < blocks && next_ < music_->length(); ++queued_, nextBuffer_ = (nextBuffer_ + 1) % blocks) {
    for (std::size_t layer = 0; layer < sources_.size(); ++layer) {
      std::size_t from = next_;
      for (std::span<std::int16_t> rest = samples; !rest.empty();) {
        const std::size_t count = std::min(rest.size() / 2, music_->length() - from);
        if (count == 0) {  // The piece is over, and silence fills its last block.
          std::ranges::fill(rest, std::int16_t{0});
          break;
        }
        music_->read(layer, from, rest.first(2 * count));
        rest = rest.subspan(2 * count);
        from = loops_ ? (from + count) % music_->length() : from + count;
      }
      const ALuint buffer = buffers_[layer][nextBuffer_];
      alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(), sizeof(samples), Samples::rate);
      alSourceQueueBuffers(sources_[layer], 1, &buffer);
    }
    next_ += blockLength;
    if (loops_) next_ %= music_->length();
  }
}

// Also starts the layers again when the machine was too busy to read in time. They all start together, so
// that they stay in step.
void MusicStream::keepPlaying() {
  const bool isOver = next_ >= music_->length();
  const bool isPlaying = std::ranges::all_of(
      sources_, [](ALuint source) { return valueOf(source, AL_SOURCE_STATE) == AL_PLAYING; });
  if (isPlaying || (hasBegun_ && isOver)) return;
  hasBegun_ = true;
  alSourceStopv(static_cast<ALsizei>(sources_.size()), sources_.data());
  alSourcePlayv(static_cast<ALsizei>(sources_.size()), sources_.data());
}

}  // namespace engine
