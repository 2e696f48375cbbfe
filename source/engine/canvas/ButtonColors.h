#pragma once
#include "engine/maths/Color.h"

namespace engine {

// Tints for the graphic on a button's own object. The display shows the normal, the pressed and the disabled
// one, without fading; the rest is only remembered.
struct ButtonColors {
  Color normal = Color::white;
  Color highlighted = Color::white;
  Color pressed = Color::white;
  Color selected = Color::white;
  Color disabled = Color::white;
  float multiplier = 1;
  float fadeSeconds = 0.1f;
};

}  // namespace engine
