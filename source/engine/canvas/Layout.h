#pragma once

namespace engine {

class SceneObject;

// Arranges rectangles on the screen. Nothing is drawn here: whoever arranges them listens.
class Layout {
 public:
  // At once, not only before the frame is drawn: the object's rectangle has another size now, and those
  // around it follow.
  static void rebuild(SceneObject& object) { onRebuild(object); }
  static inline Event<SceneObject&> onRebuild;
};

}  // namespace engine
