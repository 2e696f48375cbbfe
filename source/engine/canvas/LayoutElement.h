#pragma once
#include "engine/scene/Component.h"

namespace engine {

class Rectangle;

struct LayoutElementFields {
  // In a LinearLayout the object gets this size, unless stretching or a layout of its own makes it larger.
  std::optional<float> minimumWidth, minimumHeight;
  bool ignored = false;  // When true, the parent's layout leaves the object where it is.
};

// Tells the parent's layout how to treat its object.
class LayoutElement : public Component, public LayoutElementFields {
 public:
  // Returns the rectangles of the active children that don't ask to be ignored.
  static std::vector<Rectangle*> arrangedChildrenOf(const SceneObject& parent);
  // Returns the settings of the object's enabled element, or the default ones.
  static LayoutElementFields of(const SceneObject& object);
};

}  // namespace engine
