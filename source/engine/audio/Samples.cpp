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
  constexpr std::size_t window = Samples::rate / 10;
  Samples sum{.channels = together.front().channels};
  for (const Samples& samples : together) sum.add(samples);

  float peak = 1e-6f, loudest = 1e-12f, low = 0, last = 0;
  double power = 0;
  std::vector<float> squares(sum.length());
  for (std::size_t i = 0; i < sum.length(); ++i) {
    float value = 0;
    for (int channel = 0; channel < sum.channels; ++channel) {
      const float one = sum.values[i * sum.channels + channel];
      peak = std::max(peak, std::abs(one));
      value += one / static_cast<float>(sum.channels);
    }
    low += 0.02f * (value - low);  // Below some 140 Hz.
    last = value - low;
    squares[i] = last * last;
    power += squares[i];
    if (i >= window) power -= squares[i - window];
    loudest = std::max(loudest, static_cast<float>(power / window));
  }
  return std::min(goal / std::sqrt(loudest), highest / peak);
}

}  // namespace engine
