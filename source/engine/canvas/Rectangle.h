#pragma once
#include "engine/maths/Rect.h"
#include "engine/scene/Component.h"

namespace engine {

struct RectangleFields {
  Vec2 size_{100, 100};
  Vec2 pivot_{0.5f, 0.5f};
};

// How much of the screen an object takes up: a rectangle in its object's own space.
class Rectangle : public Component, RectangleFields {
 public:
  Vec2 size() const { return size_; }
  void setSize(Vec2 size);  // another size marks the transform as changed
  // The object's position is where the pivot lies, a fraction of the size from the bottom left corner.
  Rect rect() const { return {-size_.x * pivot_.x, -size_.y * pivot_.y, size_.x, size_.y}; }
};

}  // namespace engine
