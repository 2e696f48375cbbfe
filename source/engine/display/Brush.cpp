/*
 * Wraps a Cairo context and adds the shapes and colour gradients that the painters need. A caller
 * first builds a path with polygon(), roundedRect() or capsule(), then colours it with fill() or
 * stroke(), or picks a source with one of the use functions and fills through Cairo itself. Path
 * and source live in the Cairo context, which copies of a Brush share; that is why the drawing
 * methods can be const.
 */
#include "engine/display/Brush.h"

#include <numbers>

namespace engine {
namespace {

constexpr double quarterTurn = std::numbers::pi / 2;

// Draws an arc with lines, because Cairo draws the curves of its own arcs much more slowly. No line is
// farther from the arc than a tenth of a pixel.
void addArc(cairo_t* path, Vec2 centre, double radius, double from, double to) {
  // A line over the angle s strays from the arc by radius * (1 - cos(s / 2)), solved here for 0.1.
  // Radius 10 gives steps of 0.283, so a full circle takes 23 lines. The lower bound of 0.2 avoids
  // a division by zero and keeps acos in its range.
  const double largestStep = std::acos(1 - 0.1 / std::max(radius, 0.2)) * 2;
  const int steps = std::max(1, static_cast<int>(std::ceil((to - from) / largestStep)));
  // Sine and cosine are computed once; the loop then turns the point by the same angle each time.
  const double step = (to - from) / steps, cosine = std::cos(step), sine = std::sin(step);
  double x = radius * std::cos(from), y = radius * std::sin(from);
  for (int i = 0; i <= steps; ++i) {
    cairo_line_to(path, centre.x + x, centre.y + y);
    const double turned = x * cosine - y * sine;
    y = x * sine + y * cosine;
    x = turned;
  }
}

}  // namespace

Surface makeSurface(cairo_format_t format, int width, int height) {
  return {cairo_image_surface_create(format, std::max(width, 1), std::max(height, 1)), cairo_surface_destroy};
}

Brush::Brush(cairo_surface_t* target) : context_(cairo_create(target), cairo_destroy) {
  cairo_set_line_join(*this, CAIRO_LINE_JOIN_ROUND);
  cairo_set_line_cap(*this, CAIRO_LINE_CAP_ROUND);
  cairo_set_tolerance(*this, 0.25);
  // A fifth faster than the default, and hard to tell from it.
  cairo_set_antialias(*this, CAIRO_ANTIALIAS_FAST);
}

bool Brush::reaches(Rect rect) const {
  double left = 0, bottom = 0, right = 0, top = 0;
  cairo_clip_extents(*this, &left, &bottom, &right, &top);
  return rect.x < right && rect.max().x > left && rect.y < top && rect.max().y > bottom;
}

void Brush::polygon(std::span<const Vec2> points) const {
  // Without a current point the first cairo_line_to only moves there, so no line comes from an
  // earlier shape.
  cairo_new_sub_path(*this);
  for (const Vec2 point : points) cairo_line_to(*this, point.x, point.y);
  cairo_close_path(*this);
}

void Brush::roundedRect(Rect rect, float radius) const {
  if (rect.width <= 0 || rect.height <= 0) return;
  // A 10 by 4 rect allows a radius of 2 at most. Callers that subtract a border width may pass a
  // negative radius, which becomes 0.
  radius = std::clamp(radius, 0.0f, std::min(rect.width, rect.height) / 2);
  const Vec2 low = grown(rect, -radius).min(), high = grown(rect, -radius).max();
  // Counterclockwise from the corner with the largest x and y, to match the quarter turns that
  // start at angle 0 below.
  const std::array centres{high, Vec2{low.x, high.y}, low, Vec2{high.x, low.y}};
  if (radius == 0) return polygon(centres);
  cairo_new_sub_path(*this);
  for (double angle = 0; const Vec2 centre : centres) {
    cairo_arc(*this, centre.x, centre.y, radius, angle, angle + quarterTurn);
    angle += quarterTurn;
  }
  cairo_close_path(*this);
}

// Joins the outer halves of two circles by their common tangents. With equal radii `side` is a
// quarter turn, so each circle gives a half. If one circle contains the other, the clamp makes
// `side` 0 or half a turn, and only the larger circle remains, as a full one.
void Brush::capsule(Vec2 from, float radius, Vec2 to, float endRadius) const {
  const Vec2 way = to - from;
  const double heading = std::atan2(way.y, way.x);
  // The angle from the heading at which the straight sides touch the two circles.
  const double side =
      std::acos(std::clamp((radius - endRadius) / std::max(way.length(), 1e-3f), -1.0f, 1.0f));
  cairo_new_sub_path(*this);
  addArc(*this, from, radius, heading + side, heading - side + 4 * quarterTurn);
  addArc(*this, to, endRadius, heading - side, heading + side);
  cairo_close_path(*this);
}

void Brush::use(Color color) const { cairo_set_source_rgba(*this, color.r, color.g, color.b, color.a); }

void Brush::useGradient(Vec2 from, Color fromColor, Vec2 to, Color toColor) const {
  usePattern(cairo_pattern_create_linear(from.x, from.y, to.x, to.y), fromColor, toColor);
}

void Brush::useGradientOutward(Rect area, Color middle, Color end, bool endsAtEllipse) const {
  // An empty area would divide by zero in the scale below.
  if (area.width <= 0 || area.height <= 0) return use(middle);
  // The gradient is a circle in a space where the area is a square from -1 to 1.
  cairo_pattern_t* gradient = cairo_pattern_create_radial(0, 0, endsAtEllipse ? 0 : 0.5, 0, 0,
                                                          endsAtEllipse ? 1 : std::numbers::sqrt2);
  // A pattern's matrix leads from the drawing to the pattern. For an area from x 10 to 30, x 30
  // becomes (30 - 20) * 2 / 20 = 1.
  cairo_matrix_t matrix;
  cairo_matrix_init_scale(&matrix, 2 / area.width, 2 / area.height);
  cairo_matrix_translate(&matrix, -area.center().x, -area.center().y);
  cairo_pattern_set_matrix(gradient, &matrix);
  usePattern(gradient, middle, end);
}

// Takes over the caller's reference to the gradient. The context holds its own after
// cairo_set_source, so the gradient outlives the destroy here.
void Brush::usePattern(cairo_pattern_t* gradient, Color first, Color last) const {
  cairo_pattern_add_color_stop_rgba(gradient, 0, first.r, first.g, first.b, first.a);
  cairo_pattern_add_color_stop_rgba(gradient, 1, last.r, last.g, last.b, last.a);
  cairo_set_source(*this, gradient);
  cairo_pattern_destroy(gradient);
}

void Brush::fill(Color color) const {
  use(color);
  cairo_fill(*this);
}

void Brush::stroke(Color color, float width) const {
  use(color);
  cairo_set_line_width(*this, width);
  cairo_stroke_preserve(*this);
}

}  // namespace engine
