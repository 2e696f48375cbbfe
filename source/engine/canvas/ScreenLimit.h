#pragma once
#include "engine/canvas/Layout.h"
#include "engine/maths/Rect.h"

namespace engine {

class Rectangle;

// Keeps its Rectangle on the screen, clear of notches. It leaves the place that was authored only as far as it has to.
// For signs beside what stands in the world, which may be seen at any edge.
class ScreenLimit : public Layout {
 public:
  // Moves any rectangle into an area of the screen, only as far as it has to.
  static void moveInto(Rectangle& rectangle, Rect area);

 protected:
  void onCreated() override;
  void arrange() override;

 private:
  Vec2 place_;
};

}  // namespace engine
