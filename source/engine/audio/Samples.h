#pragma once

namespace engine {

// Sound as numbers from -1 to 1: one channel, or two in turn.
struct Samples {
  static constexpr int rate = 44100;  // Samples for each second and channel.

  int channels = 1;
  std::vector<float> values;

  std::size_t length() const { return values.size() / channels; }
  float seconds() const { return static_cast<float>(length()) / rate; }

  // Grows when the other sound ends later.
  void add(const Samples& other, std::size_t at = 0, float gain = 1);
  // Mixes what lies behind the length into the beginning, so that a loop has no seam.
  void wrap(std::size_t length);
  void scale(float gain);  // Values that get too loud are bent, not cut off.
  void trim();             // Removes silence from the end.
  // Removes frequencies that are too low to be heard: they would cause clicks and waste volume.
  void steady(bool loops);
};

inline std::int16_t toSixteenBits(float value) {
  return static_cast<std::int16_t>(std::lround(std::clamp(value, -1.f, 1.f) * 32767));
}
inline float fromDecibels(float decibels) { return std::pow(10.f, decibels / 20); }

// Returns the factor that makes these sounds, played together, as loud as all others. It measures the loudest
// tenth of a second, without the lowest frequencies, which an ear hardly hears.
float equalLoudness(std::span<const Samples> together);

}  // namespace engine
