#pragma once
#include "engine/scene/Component.h"

namespace engine {

struct CanvasGroupFields {
  float alpha = 1;            // What is faded out still catches touches.
  bool interactable = true;   // Otherwise buttons and sliders still catch touches, but do nothing.
  bool blocksTouches = true;  // Otherwise touches pass through.
};

// Fades or disarms everything below its object.
class CanvasGroup : public Component, public CanvasGroupFields {
 public:
  // What the enabled groups on the object and above it come to together.
  static CanvasGroupFields effectOn(const SceneObject& object);
};

}  // namespace engine
