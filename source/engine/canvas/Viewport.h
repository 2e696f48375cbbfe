#pragma once
#include "engine/maths/Vec2.h"
#include "engine/scene/Component.h"

namespace engine {

// Everything below its object is visible and can be touched only inside the object's Rectangle.
class Viewport : public Component {
 public:
  // Whether a viewport above the object hides this point.
  static bool cutsOff(SceneObject& object, Vec2 screenPoint);
};

}  // namespace engine
