/*
 * Keeps drawn pictures as surfaces in device resolution and copies them while key, scale and size
 * stay the same. A stamp found only in `earlier_` is carried over to `used_`, so it lives on as
 * long as it is pressed in every frame.
 */
#include "engine/display/Stamps.h"

#include <fmt/format.h>

#include "engine/maths/Scalar.h"

namespace engine {
namespace {

constexpr double longestStampSide = 8192;  // Pixels.

Surface paintStamp(Rect area, double scale, const std::function<void(const Brush&)>& paint) {
  // The extra pixel makes room for a side that ends within one.
  Surface stamp =
      makeSurface(CAIRO_FORMAT_ARGB32, toInt(area.width * scale + 1), toInt(area.height * scale + 1));
  const Brush brush(stamp.get());
  cairo_scale(brush, scale, -scale);
  // With the flip above, the area's top left corner becomes the stamp's first pixel.
  cairo_translate(brush, -area.x, -area.max().y);
  paint(brush);
  return stamp;
}

// An upright stamp is sharp only on whole pixels.
void snapToPixels(const Brush& brush) {
  cairo_matrix_t matrix;
  cairo_get_matrix(brush, &matrix);
  if (std::abs(matrix.xx - 1) + std::abs(matrix.yy - 1) + std::abs(matrix.xy) + std::abs(matrix.yx) > 1e-3)
    return;
  cairo_matrix_init_translate(&matrix, std::round(matrix.x0), std::round(matrix.y0));
  cairo_set_matrix(brush, &matrix);
}

}  // namespace

// Leaves the brush's matrix and source changed, so a caller that goes on drawing has to save and
// restore them.
void Stamps::press(const Brush& brush, std::string key, Rect area, float alpha,
                   const std::function<void(const Brush&)>& paint) {
  cairo_matrix_t matrix;
  cairo_get_matrix(brush, &matrix);
  // The length of the transformed x axis, which stays right when the brush is rotated.
  const double scale = std::hypot(matrix.xx, matrix.yx);
  const auto isPossible = [&](float length) {
    return length * scale > 0 && length * scale < longestStampSide;
  };
  if (!isPossible(area.width) || !isPossible(area.height)) return;

  key += fmt::format("|{:.3f} {:.1f} {:.1f}", scale, area.width, area.height);
  Surface& stamp = used_[key];
  if (!stamp) stamp = earlier_[key];
  if (!stamp) stamp = paintStamp(area, scale, paint);

  cairo_translate(brush, area.x, area.max().y);
  // One pixel of the stamp now covers one of the target.
  cairo_scale(brush, 1 / scale, -1 / scale);
  snapToPixels(brush);
  cairo_set_source_surface(brush, stamp.get(), 0, 0);
  cairo_paint_with_alpha(brush, alpha);
}

}  // namespace engine
