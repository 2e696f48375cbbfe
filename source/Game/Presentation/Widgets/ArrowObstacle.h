#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

// Marks what lies over the fight and would hide an arrow that shows the way, like a button. Needs a Rectangle.
class ArrowObstacle final : public Component {
 public:
  // Returns how far an arrow has to move from its place towards the other point of the screen until no obstacle
  // hides it, as a share of that way. Returns 0 if there is no such place.
  static float GetWayOut(Vec2 place, Vec2 towards);

 protected:
  void onEnabled() override;
  void onDisabled() override;
};

}  // namespace Tessarin
