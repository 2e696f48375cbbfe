#include "engine/camera/CameraNoiseProfile.h"

#include "engine/maths/Random.h"

template struct reflect::Class<engine::CameraNoiseProfile, engine::Asset, engine::CameraNoiseProfileFields>;

namespace engine {
namespace {

// Smooth, from -1 to 1. It crosses 0 at each whole number with a random slope; the channels are shifted against each
// other so that they don't all cross at once.
float perlinNoise(double time, int channel) {
  constexpr int channels = 6;
  time += static_cast<double>(channel) / channels;
  const std::int64_t cell = toInt(std::floor(time));
  const auto slopeAt = [channel](std::int64_t knot) {
    return Random(knot * channels + channel).floatIn(-2, 2);
  };
  const auto t = static_cast<float>(time - std::floor(time));
  return lerp(slopeAt(cell) * t, slopeAt(cell + 1) * (t - 1), t * t * (3 - 2 * t));
}

}  // namespace

CameraNoiseProfile::Sample CameraNoiseProfile::at(double seconds) const {
  const auto three = [time = seconds * frequency](int first) {
    return Vec3{perlinNoise(time, first), perlinNoise(time, first + 1), perlinNoise(time, first + 2)};
  };
  return {scaled(three(0), position), scaled(three(3), angles)};
}

}  // namespace engine
