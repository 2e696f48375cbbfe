#pragma once
#include "engine/scene/Component.h"

namespace engine {

struct CanvasGroupFields {
  float alpha = 1;            // Also at 0, its graphics still catch touches.
  bool interactable = true;   // While false, buttons and sliders catch touches but do nothing.
  bool blocksTouches = true;  // While false, touches pass through.
};

// Fades or disables everything below its object.
class CanvasGroup : public Component, public CanvasGroupFields {
 public:
  // Returns the combined effect of the enabled groups on the object and above it.
  static CanvasGroupFields effectOn(const SceneObject& object);
};

}  // namespace engine
