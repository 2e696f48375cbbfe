#include "engine/audio/Synthesiser.h"

#include <numbers>

namespace engine {
namespace {

constexpr float fullTurn = 2 * std::numbers::pi_v<float>;

float semitones(float count) { return std::exp2(count / 12); }

// Returns the value of a course at a fraction of its length. Between two numbers it changes by equal ratios,
// because that is how ears hear pitch.
float valueAt(const Course& course, float way) {
  const float place = way * static_cast<float>(course.size() - 1);
  const auto first = std::min(static_cast<std::size_t>(place), course.size() - 1);
  const float from = course[first], to = course[std::min(first + 1, course.size() - 1)];
  const float part = place - static_cast<float>(first);
  return from > 0 && to > 0 ? from * std::pow(to / from, part) : from + (to - from) * part;
}

// A state variable filter, which stays stable while its frequency moves.
class Filter {
 public:
  void tune(float hertz, float resonance) {
    g_ = std::tan(std::numbers::pi_v<float> * std::clamp(hertz, 10.f, 0.45f * Samples::rate) / Samples::rate);
    damping_ = 1 / resonance;
  }
  void take(float input) {
    high = (input - (g_ + damping_) * first_ - second_) / (1 + g_ * (g_ + damping_));
    band = g_ * high + first_;
    first_ = g_ * high + band;
    low = g_ * band + second_;
    second_ = g_ * band + low;
  }
  float low = 0, band = 0, high = 0;

 private:
  float g_ = 0, damping_ = 1, first_ = 0, second_ = 0;
};

// Smooths the jump of a saw or square wave at the start of its period, which would whistle otherwise.
float rounding(float phase, float step) {
  if (phase < step) return 2 * phase / step - phase * phase / (step * step) - 1;
  if (phase > 1 - step) {
    const float before = (phase - 1) / step;
    return before * before + 2 * before + 1;
  }
  return 0;
}

class LayerVoice {
 public:
  LayerVoice(const SoundLayer& layer, float climb, Random& random)
      : layer_(layer), climb_(semitones(climb)), random_(random) {}

  Samples play() {
    Samples result;
    result.values.resize(static_cast<std::size_t>(layer_.seconds * Samples::rate));
    constexpr std::size_t control = 16;  // Slow values are worked out once for so many samples.
    for (std::size_t i = 0; i < result.values.size(); ++i) {
      const float time = static_cast<float>(i) / Samples::rate;
      if (i % control == 0) move(time);
      result.values[i] = filtered(bent(wave())) * volumeAt(time);
    }
    return result;
  }

 private:
  void move(float time) {
    const float way = time / layer_.seconds;
    const float pitch = valueAt(layer_.pitch, way) * climb_;
    step_ = pitch * semitones(layer_.wobbleDepth * std::sin(fullTurn * layer_.wobble * time)) / Samples::rate;
    bend_ = valueAt(layer_.bend, way);
    if (!layer_.lowpass.empty()) lowpass_.tune(valueAt(layer_.lowpass, way), layer_.resonance);
    if (!layer_.highpass.empty()) highpass_.tune(valueAt(layer_.highpass, way), layer_.resonance);
    if (!layer_.bandpass.empty()) bandpass_.tune(valueAt(layer_.bandpass, way), layer_.resonance);
  }

  float wave() {
    phase_ += step_;
    phase_ -= std::floor(phase_);
    bender_ += step_ * layer_.ratio;
    const float phase = phase_ + (layer_.ratio > 0 ? bend_ * std::sin(fullTurn * bender_) / fullTurn : 0);
    switch (layer_.wave) {
      case Wave::Sine: return std::sin(fullTurn * phase);
      case Wave::Triangle: return 4 * std::abs(phase - std::floor(phase) - 0.5f) - 1;
      case Wave::Square: {
        const float half = phase_ < 0.5f ? phase_ + 0.5f : phase_ - 0.5f;
        return (phase_ < 0.5f ? 1.f : -1.f) + rounding(phase_, step_) - rounding(half, step_);
      }
      case Wave::Saw: return 2 * phase_ - 1 - rounding(phase_, step_);
      case Wave::Noise: return random_.floatIn(-1, 1);
      case Wave::Crackle: return random_.fraction() < step_ ? random_.floatIn(-1, 1) * 20 : 0;
    }
    return 0;
  }

  float bent(float value) const {
    return layer_.drive > 0 ? std::tanh(value * (1 + 8 * layer_.drive)) : value;
  }

  float filtered(float value) {
    if (!layer_.bandpass.empty()) bandpass_.take(value), value = bandpass_.band;
    if (!layer_.lowpass.empty()) lowpass_.take(value), value = lowpass_.low;
    if (!layer_.highpass.empty()) highpass_.take(value), value = highpass_.high;
    return value;
  }

  float volumeAt(float time) const {
    constexpr float lastFade = 0.006f;  // Nothing ends with a click.
    float volume = std::min(1.f, (layer_.seconds - time) / lastFade);
    if (layer_.flutter > 0) volume *= 0.55f + 0.45f * std::cos(fullTurn * layer_.flutter * time);
    if (!layer_.swell.empty()) {
      const float place = time / layer_.seconds * static_cast<float>(layer_.swell.size() - 1);
      const auto first = static_cast<std::size_t>(place);
      const float from = layer_.swell[first], to = layer_.swell[std::min(first + 1, layer_.swell.size() - 1)];
      return volume * (from + (to - from) * (place - static_cast<float>(first)));
    }
    if (time < layer_.attack) return volume * time / layer_.attack;
    const float fading = time - layer_.attack - layer_.hold;
    if (fading <= 0) return volume;
    constexpr float silence = -6.9f;  // The logarithm of a thousandth.
    return volume * std::exp(silence * fading / (layer_.seconds - layer_.attack - layer_.hold));
  }

  const SoundLayer& layer_;
  float climb_;
  Random& random_;
  float phase_ = 0, bender_ = 0, step_ = 0, bend_ = 0;
  Filter lowpass_, highpass_, bandpass_;
};

}  // namespace

Samples synthesise(const List<SoundLayer>& layers, Random& random) {
  Samples sum;
  for (const SoundLayer& layer : layers)
    for (int i = 0; i < layer.times; ++i) {
      const float start = layer.delay + layer.every * static_cast<float>(i);
      sum.add(LayerVoice(layer, layer.climb * static_cast<float>(i), random).play(),
              static_cast<std::size_t>(start * Samples::rate), fromDecibels(layer.volume));
    }
  return sum;
}

}  // namespace engine
