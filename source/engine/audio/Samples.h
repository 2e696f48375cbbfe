#pragma once

namespace engine {

// Sound as numbers from -1 to 1, for one ear or for two in turn.
struct Samples {
  static constexpr int rate = 44100;  // In a second.

  int channels = 1;
  std::vector<float> values;

  std::size_t length() const { return values.size() / channels; }
  float seconds() const { return static_cast<float>(length()) / rate; }

  void add(const Samples& other, std::size_t at = 0, float gain = 1);  // Grows when the other one ends later.
  // What lies behind the length sounds together with the beginning, so that it goes on without a seam.
  void wrap(std::size_t length);
  void scale(float gain);  // What gets too loud is bent, not cut off.
  void trim();             // Takes the silence off the end.
  // Takes away what swings too slowly to be heard, and would make clicks and waste volume.
  void steady(bool loops);
};

inline std::int16_t toSixteenBits(float value) {
  return static_cast<std::int16_t>(std::lround(std::clamp(value, -1.f, 1.f) * 32767));
}
inline float fromDecibels(float decibels) { return std::pow(10.f, decibels / 20); }

// The factor that makes these sounds as loud as all others when they play together. The loudest tenth of a second
// counts, without the lowest tones, which an ear hardly hears.
float equalLoudness(std::span<const Samples> together);

}  // namespace engine
