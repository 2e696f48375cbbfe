#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

struct SquareLayoutFields {
  bool _isHeightDrivenByWidth = true;  // When false, the width follows the height.
};

// Keeps the Rectangle of its object square.
class SquareLayout : public Component, SquareLayoutFields {
 protected:
  void onUpdate() override;
};

}  // namespace Tessarin
