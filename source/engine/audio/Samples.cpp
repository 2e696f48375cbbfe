#include "engine/audio/Samples.h"

namespace engine {

void Samples::add(const Samples& other, std::size_t at, float gain) {
  values.resize(std::max(values.size(), (at + other.length()) * channels));
  for (std::size_t i = 0; i < other.length() * channels; ++i)
    values[at * channels + i] += gain * other.values[other.channels == channels ? i : i / channels];
}

void Samples::wrap(std::size_t length) {
  const std::size_t kept = length * channels;
  for (std::size_t i = kept; i < values.size(); ++i) values[i % kept] += values[i];
  values.resize(kept);
}

void Samples::scale(float gain) {
  constexpr float straight = 0.7f;  // Up to here nothing changes.
  for (float& value : values) {
    value *= gain;
    const float above = std::abs(value) - straight;
    if (above > 0)
      value = std::copysign(straight + (1 - straight) * std::tanh(above / (1 - straight)), value);
  }
}

void Samples::trim() {
  constexpr float silence = 0.001f;
  const auto last = std::ranges::find_if(std::views::reverse(values),
                                         [](float value) { return std::abs(value) > silence; });
  const std::size_t end = values.rend() - last;
  values.resize(std::min(values.size(), (end / channels + rate / 50) * channels));
}

void Samples::steady(bool loops) {
  constexpr float slowness = 0.002f;  // Of the mean that is taken away: some 15 hertz.
  for (int channel = 0; channel < channels; ++channel) {
    float mean = 0;
    for (std::size_t i = channel; loops && i < values.size(); i += channels)
      mean += slowness * (values[i] - mean);
    for (std::size_t i = channel; i < values.size(); i += channels) {
      mean += slowness * (values[i] - mean);
      values[i] -= mean;
    }
  }
}

float equalLoudness(std::span<const Samples> together) {
  constexpr float goal = 0.12f;  // As a mean: about -18 decibels.
  constexpr float highest = 3;   // Of a peak, which scale() then bends to below 1.
  const std::size_t channels = together.front().channels;
  std::size_t end = 0;
  for (const Samples& samples : together) end = std::max(end, samples.values.size());

  std::vector<float> squares(Samples::rate / 10);  // Of the last tenth of a second, in a ring.
  float peak = 1e-6f, loudest = 1e-12f, low = 0;
  double power = 0;
  for (std::size_t at = 0, moment = 0; at < end; ++moment) {
    float middle = 0;
    for (const std::size_t next = at + channels; at < next; ++at) {
      float value = 0;
      for (const Samples& samples : together) value += at < samples.values.size() ? samples.values[at] : 0;
      peak = std::max(peak, std::abs(value));
      middle += value / static_cast<float>(channels);
    }
    low += 0.02f * (middle - low);  // Below some 140 Hz.
    const float square = (middle - low) * (middle - low);
    power += square - std::exchange(squares[moment % squares.size()], square);
    loudest = std::max(loudest, static_cast<float>(power / static_cast<double>(squares.size())));
  }
  return std::min(goal / std::sqrt(loudest), highest / peak);
}

}  // namespace engine
