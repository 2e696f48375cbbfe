#pragma once
#include "engine/maths/Vec2.h"

namespace engine {

// A rectangle on the screen or in a texture; x and y are its bottom left corner.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  constexpr Vec2 min() const { return {x, y}; }
  constexpr Vec2 max() const { return {x + width, y + height}; }
  constexpr Vec2 center() const { return {x + width / 2, y + height / 2}; }
  constexpr Vec2 size() const { return {width, height}; }
  // (0, 0) is its bottom left corner, (1, 1) the top right one.
  constexpr Vec2 pointAt(Vec2 fraction) const { return min() + scaled(size(), fraction); }
  // The left and the bottom edge belong to the rectangle, the others don't.
  constexpr bool contains(Vec2 point) const {
    return point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;
  }
};

}  // namespace engine
