#pragma once
#include "engine/maths/Vec2.h"

namespace engine {

// A place within a rectangle.
enum class Alignment : std::uint8_t {
  BottomLeft,
  Bottom,
  BottomRight,
  Left,
  Center,
  Right,
  TopLeft,
  Top,
  TopRight
};

// Returns that place as a fraction of the rectangle, counted from its bottom left corner.
constexpr Vec2 fractionOf(Alignment alignment) {
  const int column = static_cast<int>(alignment) % 3, row = static_cast<int>(alignment) / 3;
  return Vec2{static_cast<float>(column), static_cast<float>(row)} / 2;
}

}  // namespace engine
