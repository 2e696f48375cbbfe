#pragma once
#include "engine/canvas/Layout.h"

namespace engine {

struct WidthLimitFields {
  float widest_ = 1920;
};

// Keeps its Rectangle, which stretches with its parent, from growing wider than that, so that the parts of a menu
// stay together on a long screen. The Rectangle then stands in the middle.
class WidthLimit : public Layout, WidthLimitFields {
 protected:
  void arrange() override;
};

}  // namespace engine
