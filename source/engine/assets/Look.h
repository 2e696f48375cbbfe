#pragma once
#include "engine/maths/Color.h"
#include "engine/reflection/Text.h"

namespace engine {

enum class Gradient : std::uint8_t {
  Down,
  Outward
};  // Outward ends at the corners, or at the edge of a disc.

// A picture without a file: a rounded plate, an icon, or both. It takes any size; lengths are canvas units.
struct Look {
  Color fill{0, 0, 0, 0};
  std::optional<Color> fillTo;  // The other end of a gradient. Without it the area is plain.
  Gradient gradient = Gradient::Down;
  float radius = 0;  // The radius of the corners. One that is too large makes a pill or a disc.
  Color border;
  float borderWidth = 0;
  float lip = 0;  // The height of a darker edge below, which makes it look like a key on a keyboard.
  Text icon;      // An emoji, or the name of a one-coloured symbol such as "close".
  Color iconColor = Color::white;
  float iconSize = 1;  // As a fraction of the shorter side.
};

}  // namespace engine
