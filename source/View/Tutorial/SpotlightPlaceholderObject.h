#pragma once
#include "engine/scene/Component.h"

namespace engine {
class LayoutElement;
class Rectangle;
}  // namespace engine

namespace Tessarin {

struct SpotlightPlaceholderObjectFields {
  Ref<LayoutElement> _layoutElement;
  Ref<Rectangle> _rectTransform;
};

// Replaces a lifted element in its layout, so that the other elements stay in place.
class SpotlightPlaceholderObject : public Component, SpotlightPlaceholderObjectFields {
 public:
  void Setup(Rectangle& rectTransform, SceneObject& parent, int siblingIndex);

 protected:
  void validate() override;
};

}  // namespace Tessarin
