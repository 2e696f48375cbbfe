#include "engine/audio/Speaker.h"

#include <fmt/format.h>

namespace engine {

Speaker::Speaker() : player_(SoundPlayer::Mode::Live) {
  card_.emplace([this](std::span<std::int16_t> samples) {
    if (isPaused_)
      std::ranges::fill(samples, std::int16_t{0});
    else
      mixer_.mix(samples);
  });
}

Speaker::Speaker(const std::string& waveFile) : player_(SoundPlayer::Mode::Recording) {
  file_.emplace(waveFile, 2);
  story_.open(waveFile + ".txt");
}

void Speaker::update() {
  player_.update(Loop::unscaledDelta());
  if (file_) record(Loop::unscaledDelta());
}

void Speaker::record(double seconds) {
  for (const std::string& line : player_.takeStory())
    story_ << fmt::format("{:8.2f}  {}\n", file_->seconds(), line);
  secondsDue_ += seconds;
  const int moments = static_cast<int>(secondsDue_ * Samples::rate);
  secondsDue_ -= static_cast<double>(moments) / Samples::rate;
  std::vector<std::int16_t> samples(2 * static_cast<std::size_t>(moments));
  mixer_.mix(samples);
  file_->add(samples);
}

}  // namespace engine
