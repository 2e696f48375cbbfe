#pragma once
#include "engine/scene/Component.h"

namespace engine {

class Rectangle;

struct LayoutElementFields {
  // In a LinearLayout the object gets this size, unless stretching or a layout of its own makes it larger.
  std::optional<float> minimumWidth, minimumHeight;
  bool ignored = false;  // The parent's layout leaves the object where it is.
};

// Tells the layout of the parent how to treat its object.
class LayoutElement : public Component, public LayoutElementFields {
 public:
  // The rectangles of the active children that don't ask to be ignored.
  static std::vector<Rectangle*> arrangedChildrenOf(const SceneObject& parent);
  // The object's enabled element, or one that asks for nothing.
  static LayoutElementFields of(const SceneObject& object);
};

}  // namespace engine
