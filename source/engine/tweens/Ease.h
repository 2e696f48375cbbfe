#pragma once

namespace engine {

// How a movement speeds up and slows down. Flash has an even speed, like Linear.
enum class Ease : std::uint8_t {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InExpo,
  OutExpo,
  InOutExpo,
  Flash
};

// Returns the fraction of the way that is done at this fraction of the time. Both begin at exactly 0 and end
// at exactly 1.
float eased(Ease ease, float time);

}  // namespace engine
