#pragma once

namespace engine {

// How a movement gathers speed on its way and loses it. Flash is even, like Linear.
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

// Which fraction of the way is done at this fraction of the time. Both run from exactly 0 to exactly 1.
float eased(Ease ease, float time);

}  // namespace engine
