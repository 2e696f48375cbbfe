#pragma once
#include "engine/canvas/Picture.h"

namespace Tessarin {

struct SkewedImageFields {
  float _skewX = 0;  // Degrees by which the sides lean to the right. The bottom edge stays in place.
  // Degrees by which the top and the bottom rise to the right. The left edge stays in place.
  float _skewY = 0;
};

// An image in the shape of a parallelogram.
class SkewedImage : public Picture, SkewedImageFields {
 public:
  std::vector<Vec2> corners() const override;
};

}  // namespace Tessarin
