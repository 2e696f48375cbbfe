#pragma once
#include "engine/canvas/Picture.h"

namespace Tessarin {

struct SkewedImageFields {
  float _skewX = 0;  // degrees by which the sides lean to the right; the bottom edge stays
  float _skewY = 0;  // degrees by which the other two rise; the left edge stays
};

// An image in the form of a parallelogram.
class SkewedImage : public Picture, SkewedImageFields {
 public:
  std::vector<Vec2> corners() const override;
};

}  // namespace Tessarin
