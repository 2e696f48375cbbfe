#pragma once
#include "engine/canvas/Layout.h"

namespace engine {

struct WidthLimitFields {
  float widest_ = 1920;
};

// Keeps a Rectangle that stretches with its parent from growing wider than this, and centres it, so that the
// parts of a menu stay together on a wide screen.
class WidthLimit : public Layout, WidthLimitFields {
 protected:
  void arrange() override;
};

}  // namespace engine
