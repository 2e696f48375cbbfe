#pragma once

namespace engine {

// A cell of a grid, or a size in pixels.
struct Vec2Int {
  std::int32_t x = 0, y = 0;

  friend constexpr bool operator==(Vec2Int a, Vec2Int b) = default;
};

}  // namespace engine
