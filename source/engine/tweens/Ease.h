#pragma once

namespace engine {

// How a movement gathers speed on its way and loses it. Flash is even, like Linear.
// Authored data names these; nothing computes them yet.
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

}  // namespace engine
