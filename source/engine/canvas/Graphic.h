#pragma once
#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace engine {

struct GraphicFields {
  Color color_ = Color::white;
  bool catchesTouches_ = true;
};

// Base of what is seen on a canvas, and touched, in the Rectangle of its object.
class Graphic : public Component, GraphicFields {
 public:
  Color color() const { return color_; }
  void setColor(Color color) { color_ = color; }
  bool catchesTouches() const { return catchesTouches_; }
  void setCatchesTouches(bool catches) { catchesTouches_ = catches; }
};

}  // namespace engine
