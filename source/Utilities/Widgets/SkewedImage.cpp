/*
 * Shifts the corners of a picture in proportion to their place in its rectangle.
 */
#include "Utilities/Widgets/SkewedImage.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::SkewedImage, engine::Picture, Tessarin::SkewedImageFields>;

namespace Tessarin {

std::vector<Vec2> SkewedImage::corners() const {
  std::vector<Vec2> corners = Picture::corners();
  const Rect rect = rectangle().rect();
  const Vec2 shift{rect.height * std::tan(toRadians(_skewX)), rect.width * std::tan(toRadians(_skewY))};
  // At 45 degrees and a height of 100, the top moves 100 to the right, the middle 50. Both weights
  // use the corner before it is shifted.
  for (Vec2& corner : corners)
    corner += {shift.x * inverseLerp(rect.min().y, rect.max().y, corner.y),
               shift.y * inverseLerp(rect.min().x, rect.max().x, corner.x)};
  return corners;
}

}  // namespace Tessarin
