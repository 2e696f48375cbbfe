#pragma once
#include "engine/canvas/Layout.h"

namespace engine {

// Makes its Rectangle fill the part of the screen that is free of notches and rounded corners. Its parent has to
// fill the whole screen. What the player reads or touches stands below it; backgrounds don't.
class SafeArea : public Layout {
 protected:
  void arrange() override;
  void onEnabled() override;
};

}  // namespace engine
