#pragma once
#include "engine/maths/Vec2.h"
#include "engine/scene/Component.h"

namespace engine {

// What stands below its object is seen and touched only inside that object's Rectangle.
class Viewport : public Component {
 public:
  // Whether a viewport above the object hides this point.
  static bool cutsOff(SceneObject& object, Vec2 screenPoint);
};

}  // namespace engine
