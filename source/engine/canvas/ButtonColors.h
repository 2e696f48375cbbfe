#pragma once
#include "engine/maths/Color.h"

namespace engine {

// Of a button in each of its states.
struct ButtonColors {
  Color normal = Color::white;
  Color highlighted = Color::white;
  Color pressed = Color::white;
  Color selected = Color::white;
  Color disabled = Color::white;
};

}  // namespace engine
