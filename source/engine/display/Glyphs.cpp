/*
 * Draws text, named icons and images on a brush through cairo. For letters and symbols, HarfBuzz
 * feeds the glyph's contour into cairo's current path, which is then filled or stroked; emoji and
 * pictures go through paintImage, which builds a tinted surface on each call. Tracing only adds to
 * the path, so several glyphs can share one stroke, and a path that is no longer wanted has to be
 * dropped before the next fill.
 */
#include "engine/display/Glyphs.h"

#include <harfbuzz/hb-ot.h>

#include "engine/canvas/Icon.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Typeface.h"

namespace engine {
namespace {

// `Step` is a template argument, so each cairo function gets a plain callback of its own and needs
// no user data. The coordinate types must be written out at each use, because a pack that isn't
// the last parameter can't be deduced.
template <auto Step, class... Coordinates>
void forwardToCairo(hb_draw_funcs_t*, void* context, hb_draw_state_t*, Coordinates... coordinates, void*) {
  Step(static_cast<cairo_t*>(context), coordinates...);
}

// Made on first use and then shared by all glyphs. It is kept until the program ends.
hb_draw_funcs_t* outlineSteps() {
  static hb_draw_funcs_t* const made = [] {
    hb_draw_funcs_t* steps = hb_draw_funcs_create();
    hb_draw_funcs_set_move_to_func(steps, forwardToCairo<cairo_move_to, float, float>, nullptr, nullptr);
    hb_draw_funcs_set_line_to_func(steps, forwardToCairo<cairo_line_to, float, float>, nullptr, nullptr);
    // No quadratic step is set. HarfBuzz then hands such curves over as cubic ones, the only kind
    // that cairo has.
    hb_draw_funcs_set_cubic_to_func(
        steps, forwardToCairo<cairo_curve_to, float, float, float, float, float, float>, nullptr, nullptr);
    hb_draw_funcs_set_close_path_func(steps, forwardToCairo<cairo_close_path>, nullptr, nullptr);
    return steps;
  }();
  return made;
}

// Adds the outline to the path; `origin` lies on the baseline. An emoji has no outline.
void traceGlyph(const Brush& brush, Icon glyph, Vec2 origin, float size, float slant = 0) {
  // A scale of zero can't be inverted, and cairo would put the whole context into an error state.
  if (size <= 0) return;
  const double scale = size / glyph.face->unitsPerEm();
  // Font units become brush units: at 1000 units per em and size 20 the scale is 0.02. The third
  // value shifts points to the right by their height, so with a slant of 0.2 a point 10 above the
  // baseline moves by 2.
  const cairo_matrix_t matrix{scale, 0, slant * scale, scale, origin.x, origin.y};
  // The path isn't part of the saved state, so the outline outlives the restore, while the glyph's
  // scale doesn't distort a later stroke.
  cairo_save(brush);
  cairo_transform(brush, &matrix);
  hb_font_get_glyph_shape(glyph.face->font(), glyph.id, outlineSteps(), static_cast<cairo_t*>(brush));
  cairo_restore(brush);
}

void paintEmoji(const Brush& brush, std::uint32_t id, Rect square, Color tint) {
  constexpr Rect withoutMargins{4, 0, 128, 128};  // The font's bitmaps are 136 pixels wide.
  const std::unique_ptr<hb_blob_t, void (*)(hb_blob_t*)> png(
      hb_ot_color_glyph_reference_png(Typeface::emoji().font(), id), &hb_blob_destroy);
  unsigned length = 0;
  const char* bytes = hb_blob_get_data(png.get(), &length);
  // HarfBuzz returns an empty blob for a glyph without a bitmap. Nothing is drawn then, nor when
  // the decoding fails.
  if (length == 0) return;
  if (const auto image = Image::decode({bytes, length}))
    paintImage(brush, *image, withoutMargins, square, tint);
}

// Cairo expects blue first, and each colour multiplied with the opacity.
Surface surfaceOf(const Image& image, Color tint) {
  Surface surface = makeSurface(CAIRO_FORMAT_ARGB32, image.width, image.height);
  std::uint8_t* to = cairo_image_surface_get_data(surface.get());
  if (!to) return surface;
  for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
    const std::uint8_t* from = &image.pixels[i];
    const float opacity = static_cast<float>(from[3]) / 255;
    // The clamp comes before the opacity, so no colour exceeds the alpha even if the tint is
    // brighter than 1. A red of 200 with tint 0.5 and alpha 128 gives 100 * 128 / 255, stored as
    // 50.
    for (const float channel : {from[2] * tint.b, from[1] * tint.g, from[0] * tint.r, 255.0f})
      *to++ = static_cast<std::uint8_t>(std::clamp(channel, 0.0f, 255.0f) * opacity);
  }
  // Cairo must be told about pixels written behind its back, or it may go on using what it has
  // cached.
  cairo_surface_mark_dirty(surface.get());
  return surface;
}

// `drop` moves the letter down, in font sizes.
void traceLetter(const Brush& brush, const Label& label, const TextLayout::Glyph& glyph, float drop) {
  // The baseline follows from the cell's height and not from the glyph's size, so small and large
  // letters in equally high cells stand on one line.
  const float lineSize = glyph.cell.height / TextLayout::lineHeight;
  const Vec2 origin = glyph.cell.min() + Vec2{0, lineSize * TextLayout::baseline - glyph.size * drop};
  traceGlyph(brush, {glyph.face, glyph.id}, origin, glyph.size,
             label.layout().characterOf(glyph).style.italic ? 0.2f : 0);
}

// All letters go into one path that is stroked before any of them is filled, so an outline never
// covers a neighbouring letter. At size 20 the stroke is 3.4 wide, half of it outside the contour,
// and lies 0.5 lower than the letters.
void paintTextOutline(const Brush& brush, const Label& label, std::span<const TextLayout::Glyph> glyphs) {
  constexpr Color nearlyBlack{0.04f, 0.05f, 0.11f};
  for (const TextLayout::Glyph& glyph : glyphs) traceLetter(brush, label, glyph, 0.025f);
  brush.stroke(nearlyBlack, label.shownSize() * 0.17f);
  // Anything left of the path would be filled together with the first letter.
  cairo_new_path(brush);
}

void paintLetter(const Brush& brush, const Label& label, const TextLayout::Glyph& glyph, Color color) {
  const RichText::Style& style = label.layout().characterOf(glyph).style;
  const Rect cell = glyph.cell;
  // What has colours of its own takes only the brightness of the label's, so that it darkens with a locked button.
  const float light = std::max({color.r, color.g, color.b});
  // There is no return after an emoji: it adds nothing to the path below, but it can still be
  // struck through or underlined.
  if (glyph.face == &Typeface::emoji())
    paintEmoji(brush, glyph.id, squareAround(cell.center(), glyph.size), shaded(Color::white, light));
  if (style.color) color = shaded(*style.color, light);
  traceLetter(brush, label, glyph, 0);
  brush.fill(color);
  const auto addLine = [&](float height) {
    // The extra unit of width reaches into the next cell, so that the line has no gaps between
    // letters.
    brush.roundedRect({cell.x, cell.y + glyph.size * height, cell.width + 1, glyph.size * 0.08f}, 0);
    brush.fill(color);
  };
  if (style.struck) addLine(0.55f);
  if (style.underlined) addLine(0.12f);
}

}  // namespace

void paintText(const Brush& brush, const Label& label, Color color) {
  std::vector<TextLayout::Glyph> glyphs = label.glyphs();
  // Done before both passes, so that neither the outline nor the fill spends time on letters out
  // of reach.
  std::erase_if(glyphs, [&](const TextLayout::Glyph& glyph) { return !brush.reaches(glyph.cell); });
  if (label.outlined()) paintTextOutline(brush, label, glyphs);
  for (const TextLayout::Glyph& glyph : glyphs) paintLetter(brush, label, glyph, color);
}

void paintIcon(const Brush& brush, std::string_view name, Rect square, Color color) {
  constexpr float symbolDescent = 0.125f;  // Ems below the baseline.
  std::optional<Icon> icon = Icon::find(name);
  if (!icon) icon = Icon::find("help");
  if (!icon) return;
  if (const Image* picture = icon->picture) {
    const Rect whole{0, 0, static_cast<float>(picture->width), static_cast<float>(picture->height)};
    return paintImage(brush, *picture, whole, square, color);
  }
  if (icon->face == &Typeface::emoji()) return paintEmoji(brush, icon->id, square, color);
  // One em fills the height of the square. The baseline lies an eighth above its lower edge, at 8
  // for a height of 64, which leaves room for what hangs below it.
  traceGlyph(brush, *icon, square.pointAt({0, symbolDescent}), square.height);
  brush.fill(color);
}

void paintImage(const Brush& brush, const Image& image, Rect part, Rect area, Color tint) {
  // An empty part would divide by zero below, and an empty area would give a matrix that can't be
  // inverted.
  if (part.width <= 0 || part.height <= 0 || area.width <= 0 || area.height <= 0) return;
  const Surface surface = surfaceOf(image, tint);
  cairo_save(brush);
  // From here on one unit is one pixel of the image, counted downwards from the area's top left
  // corner.
  cairo_translate(brush, area.x, area.max().y);
  cairo_scale(brush, area.width / part.width, -area.height / part.height);
  // `part` counts from the bottom, but the surface's rows from the top. For an image 100 high and
  // a part from 20 to 50 the offset is -50, so row 50 lies at the top of the area.
  cairo_set_source_surface(brush, surface.get(), -part.x, part.max().y - static_cast<float>(image.height));
  // Or an enlarged image fades at its edges.
  cairo_pattern_set_extend(cairo_get_source(brush), CAIRO_EXTEND_PAD);
  cairo_rectangle(brush, 0, 0, part.width, part.height);
  cairo_fill(brush);
  cairo_restore(brush);
}

}  // namespace engine
