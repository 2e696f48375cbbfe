#pragma once
#include <cairo/cairo.h>

#include "engine/maths/Rect.h"
#include "engine/maths/Shades.h"

namespace engine {

using Surface = std::shared_ptr<cairo_surface_t>;
Surface makeSurface(cairo_format_t format, int width, int height);  // At least one pixel large.

constexpr Rect grown(Rect rect, float by) {
  return {rect.x - by, rect.y - by, rect.width + 2 * by, rect.height + 2 * by};
}
constexpr Rect squareAround(Vec2 centre, float side) { return grown({centre.x, centre.y}, side / 2); }

// A Cairo context with more kinds of paths. After one impossible matrix a context draws nothing any more, so
// each graphic gets its own.
class Brush {
 public:
  explicit Brush(cairo_surface_t* target);
  operator cairo_t*() const { return context_.get(); }

  bool reaches(Rect rect) const;  // Whether a part of it lies inside the clip.

  // These add to the path.
  void polygon(std::span<const Vec2> points) const;
  void roundedRect(Rect rect, float radius) const;
  void capsule(Vec2 from, float radius, Vec2 to, float endRadius) const;

  void use(Color color) const;
  void useGradient(Vec2 from, Color fromColor, Vec2 to, Color toColor) const;
  // Ends at the corners of the area, or at the ellipse that fits into it.
  void useGradientOutward(Rect area, Color middle, Color end, bool endsAtEllipse) const;
  void fill(Color color) const;                 // Fills the path and ends it.
  void stroke(Color color, float width) const;  // Draws the path and keeps it.

 private:
  void usePattern(cairo_pattern_t* gradient, Color first, Color last) const;

  std::shared_ptr<cairo_t> context_;
};

}  // namespace engine
