#pragma once
#include "engine/canvas/Layout.h"

namespace engine {

// Makes its Rectangle fill the part of the screen that is free of notches and rounded corners. Its parent has
// to fill the whole screen. Put everything that the player reads or touches below it, but no backgrounds.
class SafeArea : public Layout {
 protected:
  void arrange() override;
  void onEnabled() override;
};

}  // namespace engine
