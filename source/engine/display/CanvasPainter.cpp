/*
 * Paints the graphics of all canvases over a finished picture, one after the other. For each one
 * paintCanvases() works out a tint, moves a new Brush into the space of the graphic's object and
 * hands both to the painter for its type. From then on coordinates are those of the object, with y
 * upwards. What is slow to draw goes through Stamps under a key that describes its look; the
 * tint's alpha is passed beside the key, so a graphic that fades can keep the same key.
 */
#include "engine/display/CanvasPainter.h"

#include <fmt/format.h>

#include "engine/canvas/Button.h"
#include "engine/canvas/CameraView.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/Viewport.h"
#include "engine/display/Glyphs.h"
#include "engine/display/WorldPainter.h"

namespace engine {
namespace {

// Compared with the height of the label's rect; a taller label is painted directly, without a
// stamp.
constexpr float tallestCachedText = 1080;  // A licence in a scroll view is drawn only where it shows.
constexpr float lockedLight = 0.55f, pressedLight = 0.8f;
// Pixels per unit. A graphic that has shrunk below this is smaller than a pixel, and Cairo can't draw its gradients.
constexpr float smallestScale = 0.001f;

// Each clip narrows the one before, so nested viewports show only what they have in common. This
// has to run before the matrix is set, because it works in whole pixels with y downwards: on a
// screen 1080 high, a window that reaches up to 1000 starts at row 80. A viewport on the graphic's
// own object doesn't count.
void clipToViewports(const Brush& brush, const Graphic& graphic, float screenHeight) {
  for (SceneObject* above = graphic.object().parent(); above; above = above->parent()) {
    if (const auto* viewport = above->find<Viewport>(); !viewport || !viewport->enabled()) continue;
    const Rect window = Rectangle::of(*above).screenRect();
    cairo_rectangle(brush, std::round(window.x), std::round(screenHeight - window.max().y),
                    std::round(window.width), std::round(window.height));
    cairo_clip(brush);
  }
}

// Moves the brush into the space of the graphic's object. Returns false when nothing of the graphic can be
// seen.
bool enterSpaceOf(const Brush& brush, const Graphic& graphic) {
  const auto height = static_cast<float>(cairo_image_surface_get_height(cairo_get_target(brush)));
  clipToViewports(brush, graphic, height);
  const Rectangle& rectangle = graphic.rectangle();
  const Rect rect = rectangle.rect();
  if (rect.width <= 0 || rect.height <= 0) return false;
  // Three corners on the screen are enough: their differences, divided by the size, tell how far
  // one unit along each axis goes in pixels. Empty rects had to leave before this division.
  const Vec2 corner = rectangle.toScreen(rect.min());
  const Vec2 x = (rectangle.toScreen(rect.pointAt({1, 0})) - corner) / rect.width;
  const Vec2 y = (rectangle.toScreen(rect.pointAt({0, 1})) - corner) / rect.height;
  if (std::min(x.length(), y.length()) < smallestScale) return false;
  // Where the object's own point (0, 0) lies on the screen, which needn't be inside the rect.
  const Vec2 origin = corner - x * rect.x - y * rect.y;
  // The y parts are negated because the screen counts upwards and Cairo's rows downwards.
  const cairo_matrix_t matrix{x.x, -x.y, y.x, -y.y, origin.x, height - origin.y};
  cairo_set_matrix(brush, &matrix);
  // Axes that fall onto one line give a matrix without an inverse, which puts the context into an
  // error state.
  return cairo_status(brush) == CAIRO_STATUS_SUCCESS && brush.reaches(rect);
}

// A derived picture may have moved its corners, for example to slant.
void followCorners(const Brush& brush, const Picture& picture, Rect rect) {
  // The corners are taken as low left, high left, high right, low right. The first, second and
  // fourth define the new axes, so the result is always a parallelogram. In a rect 50 high, an
  // upper left corner moved by 10 to the right gives y = (0.2, 1). The divisions rely on
  // enterSpaceOf() having refused empty rects.
  const std::vector<Vec2> corners = picture.corners();
  if (corners.size() < 4 || (corners[0] == rect.min() && corners[2] == rect.max())) return;
  const Vec2 x = (corners[3] - corners[0]) / rect.width, y = (corners[1] - corners[0]) / rect.height;
  const Vec2 origin = corners[0] - x * rect.x - y * rect.y;
  const cairo_matrix_t matrix{x.x, x.y, y.x, y.y, origin.x, origin.y};
  cairo_transform(brush, &matrix);
}

void clipToFill(const Brush& brush, const Picture& picture, Rect rect) {
  const float amount = picture.fillAmount();
  const FillMethod method = picture.fillMethod();
  if (method == FillMethod::Horizontal || method == FillMethod::Vertical) {
    (method == FillMethod::Horizontal ? rect.width : rect.height) *= amount;
    brush.roundedRect(rect, 0);
  } else {  // Clockwise from the top.
    // The pivot is the middle for 360 degrees, the middle of the left edge for 180 and the lower
    // left corner for 90.
    const float whole = method == FillMethod::Radial360 ? 360 : method == FillMethod::Radial180 ? 180 : 90;
    const Vec2 centre = rect.pointAt({whole == 360 ? 0.5f : 0, whole == 90 ? 0 : 0.5f});
    cairo_move_to(brush, centre.x, centre.y);
    // Angles grow counterclockwise here because y points up, so the arc ends at the top and starts
    // `whole * amount` before it: a quarter of Radial360 runs from 0 to 90 degrees, the upper
    // right. The diagonal as radius covers the rect from each pivot.
    cairo_arc(brush, centre.x, centre.y, rect.size().length(), toRadians(90 - whole * amount), toRadians(90));
  }
  cairo_clip(brush);
}

void paintPlate(const Brush& brush, const Look& look, Rect rect, Color tint) {
  const Color first = tinted(look.fill, tint), last = tinted(look.fillTo.value_or(look.fill), tint);
  // The darker shape fills the whole rect first. The face then covers all but a strip at the
  // bottom that is as high as the lip.
  if (look.lip > 0) {
    brush.roundedRect(rect, look.radius);
    brush.fill(shaded(last, 0.6f));
    rect.y += look.lip;
    rect.height -= look.lip;
  }
  if (!look.fillTo)
    brush.use(first);
  else if (look.gradient == Gradient::Down)
    brush.useGradient({0, rect.max().y}, first, {0, rect.y}, last);
  else
    brush.useGradientOutward(rect, first, last, 2 * look.radius >= std::min(rect.width, rect.height));
  // With both colours transparent there is no path, and cairo_fill has nothing to do.
  if (first.a > 0 || last.a > 0) brush.roundedRect(rect, look.radius);
  cairo_fill(brush);
  if (look.borderWidth > 0) {
    // A line is drawn half to each side of its path. Moving the path inwards by half the width
    // keeps the border within the plate: a border of 4 runs 2 inside the edge.
    brush.roundedRect(grown(rect, -look.borderWidth / 2), look.radius - look.borderWidth / 2);
    brush.stroke(tinted(look.border, tint), look.borderWidth);
    // stroke() keeps the path, which would otherwise become a part of the next shape or clip.
    cairo_new_path(brush);
  }
}

// Cairo computes each pixel of these looks. All others it fills as fast as it copies.
bool isSlowToFill(const Look& look) {
  const float alpha = std::min(look.fill.a, look.fillTo.value_or(look.fill).a);
  if (look.fillTo) return look.gradient == Gradient::Outward || alpha < 1;
  return look.radius > 0 && alpha > 0 && alpha < 1;
}

// Holds every value of the look that paintPlate() uses; one that it begins to use has to be added
// here. A missing fillTo counts as equal to fill, since both look the same. The icon isn't
// included because it gets a stamp of its own.
std::string keyOfPlate(const Look& look, Color tint) {
  const auto codeOf = [&](Color color) {
    return fmt::format("{} {:.3f}", tinted(color, tint).hexDigits(), color.a);
  };
  return fmt::format("plate {} {} {} {} {} {} {}", codeOf(look.fill), codeOf(look.fillTo.value_or(look.fill)),
                     static_cast<int>(look.gradient), look.radius, look.lip, codeOf(look.border),
                     look.borderWidth);
}

void paintLook(const Brush& brush, Stamps& stamps, const Look& look, Rect rect, Color tint) {
  if (isSlowToFill(look)) {
    cairo_save(brush);
    stamps.press(brush, keyOfPlate(look, opaque(tint)), rect, tint.a,
                 [&](const Brush& own) { paintPlate(own, look, rect, opaque(tint)); });
    cairo_restore(brush);
  } else {
    paintPlate(brush, look, rect, tint);
  }
  if (look.icon.empty()) return;
  // The icon is centred on the raised face, without the lip.
  const Rect face{rect.x, rect.y + look.lip, rect.width, rect.height - look.lip};
  const Rect square = squareAround(face.center(), std::min(face.width, face.height) * look.iconSize);
  const Color color = tinted(look.iconColor, tint);
  cairo_save(brush);
  // A portrait is cut off by the rim of its plate.
  if (look.radius > 0 && look.icon.view().find('/') != std::string_view::npos) {
    brush.roundedRect(grown(face, -look.borderWidth), look.radius - look.borderWidth);
    cairo_clip(brush);
  }
  stamps.press(brush, fmt::format("icon {} {}", color.hexDigits(), look.icon.view()), square, color.a,
               [&](const Brush& own) { paintIcon(own, look.icon, square, opaque(color)); });
  cairo_restore(brush);
}

void paintTexture(const Brush& brush, Stamps& stamps, const Sprite& sprite, Rect rect, Color tint) {
  const Texture& texture = *sprite.texture();
  const Rect part = sprite.rectangle();
  const std::string key = fmt::format("image {} {} {} {} {} {}", texture.revision(), part.x, part.y,
                                      part.width, part.height, tint.hexDigits());
  stamps.press(brush, key, rect, tint.a,
               [&](const Brush& own) { paintImage(own, texture.image(), part, rect, tint); });
}

void paintPicture(const Brush& brush, Stamps& stamps, const Picture& picture, Color tint) {
  const Rect rect = picture.rectangle().rect();
  // Comes before the clip, so that a partly filled picture is cut off along its slanted axes.
  followCorners(brush, picture, rect);
  if (picture.fillAmount() < 1) clipToFill(brush, picture, rect);
  // A picture without tiles would divide by zero here; the loop then paints nothing. A width of 90
  // with 3 tiles gives 30 each.
  Rect tile{rect.x, rect.y, rect.width / static_cast<float>(std::max(picture.tiles(), 1)), rect.height};
  for (int i = 0; i < picture.tiles(); ++i, tile.x += tile.width) {
    if (const Ref<Sprite>& sprite = picture.sprite(); sprite && sprite->texture())
      paintTexture(brush, stamps, *sprite, tile, tint);
    else
      paintLook(brush, stamps, picture.look(), tile, tint);
  }
}

void paintLabel(const Brush& brush, Stamps& stamps, const Label& label, Color tint) {
  if (label.text().empty()) return;
  const Rect rect = label.rectangle().rect();
  if (rect.height > tallestCachedText) return paintText(brush, label, tint);
  const std::string key =
      fmt::format("text {} {} {} {:d} {:d} {}", tint.hexDigits(), label.fontSize(),
                  static_cast<int>(label.alignment()), label.bold(), label.outlined(), label.text().view());
  // The stamp reaches beyond the label's rect by half of the shown font size on each side.
  stamps.press(brush, key, grown(rect, label.shownSize() / 2), tint.a,
               [&](const Brush& own) { paintText(own, label, opaque(tint)); });
}

void paintCameraView(const Brush& brush, const CameraView& view, float alpha) {
  if (!view.camera) return;
  const Rect rect = view.rectangle().rect();
  brush.roundedRect(rect, 0);
  cairo_clip(brush);
  // The world's picture has its lower left corner at (0, 0).
  cairo_translate(brush, rect.x, rect.y);
  // The view is drawn into a group and faded as a whole. If each part were faded alone, the ones
  // behind would shine through.
  cairo_push_group(brush);
  WorldPicture(*view.camera, rect.size()).paint(brush, {0, rect.height});
  cairo_pop_group_to_source(brush);
  cairo_paint_with_alpha(brush, alpha);
}

// Controls show that they are pressed or locked, even if nothing was authored for that.
Color controlTintOf(const Graphic& graphic) {
  const auto* control = graphic.object().findAbove<Control>();
  if (!control) return Color::white;
  // Colours come only from a Button on the graphic's own object. Other graphics under a control,
  // such as its label, start from the default colours but are still darkened. Being locked
  // outweighs being pressed.
  const auto* button = graphic.object().find<Button>();
  const ButtonColors colors = button ? button->colors() : ButtonColors{};
  if (control->locked()) return shaded(colors.disabled, lockedLight);
  return control->pressed() && control->interactable() ? shaded(colors.pressed, pressedLight) : colors.normal;
}

Color tintOf(const Graphic& graphic) {
  // The colours of graphic, control and material are combined first. The alphas of graphic and
  // groups are multiplied, so 0.5 in each fades by 0.25.
  Color tint = tinted(graphic.color(), controlTintOf(graphic));
  if (graphic.material()) tint = tinted(tint, graphic.material()->tint());
  return faded(tint, graphic.alpha() * CanvasGroup::effectOn(graphic.object()).alpha);
}

}  // namespace

void paintCanvases(cairo_surface_t* picture, Stamps& stamps) {
  for (const Graphic* graphic : Canvas::graphicsAsDrawn(&Graphic::shown)) {
    const Color tint = tintOf(*graphic);
    // Every graphic gets a new context, so that clips, matrix and errors of one don't reach the
    // next.
    const Brush brush(picture);
    if (tint.a <= 0 || !enterSpaceOf(brush, *graphic)) continue;
    if (const auto* image = dynamic_cast<const Picture*>(graphic)) paintPicture(brush, stamps, *image, tint);
    if (const auto* label = dynamic_cast<const Label*>(graphic)) paintLabel(brush, stamps, *label, tint);
    if (const auto* view = dynamic_cast<const CameraView*>(graphic)) paintCameraView(brush, *view, tint.a);
  }
}

}  // namespace engine
