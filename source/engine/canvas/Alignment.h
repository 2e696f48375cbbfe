#pragma once
#include "engine/maths/Vec2.h"

namespace engine {

// Where something stands in a rectangle.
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

// As a fraction of the rectangle, from its bottom left corner.
constexpr Vec2 fractionOf(Alignment alignment) {
  const int column = static_cast<int>(alignment) % 3, row = static_cast<int>(alignment) / 3;
  return Vec2{static_cast<float>(column), static_cast<float>(row)} / 2;
}

}  // namespace engine
