/*
 * Checks the labels, controls and pictures below one object and turns the first fault found in
 * each into a line of text. Each check returns a fixed phrase or null, and note() adds the part's
 * name or drops the null. Glyphs and touch-catching graphics are gathered once per call, because
 * they are compared many times. Points are compared on the screen, but sizes in canvas units, so
 * the size limits don't depend on the device's resolution.
 */
#include "support/LayoutFaults.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Control.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/Viewport.h"

namespace engine {
namespace {

// Canvas units. A phone whose screen is 150 mm by 68 mm has 16 of them in a millimetre: a finger needs 7 mm, and
// letters of 28 units are as large as those of a newspaper.
constexpr float smallestText = 28, smallestControl = 76, finger = 112;

bool isOnScreen(Vec2 point) {
  return Rect{0, 0, Canvas::pixelSize().x, Canvas::pixelSize().y}.contains(point);
}

// The object itself counts as well. A null object, or one outside `top`, ends the walk at null and
// gives false.
bool isAtOrBelow(const SceneObject* object, const SceneObject& top) {
  while (object && object != &top) object = object->parent();
  return object != nullptr;
}

// The parts of a screen that can catch touches. Searching all graphics of the game for each point would take
// too long.
class Catchers {
 public:
  explicit Catchers(const SceneObject& top) {
    // The rectangles are a snapshot, so an instance is only good while nothing moves.
    for (const Graphic* each :
         Canvas::graphicsAsDrawn([&](const Graphic& graphic) { return isAtOrBelow(&graphic.object(), top); }))
      all_.push_back({each, each->rectangle().screenRect()});
    // Graphics come in drawing order, so the last one lies on top. Reversed, the first hit is the
    // one that gets the touch.
    std::ranges::reverse(all_);
  }

  std::vector<const SceneObject*> at(Vec2 point) const {  // the topmost first
    std::vector<const SceneObject*> hits;
    for (const auto& [graphic, area] : all_)
      if (area.contains(point) && graphic->catches(point)) hits.push_back(&graphic->object());
    return hits;
  }

 private:
  std::vector<std::pair<const Graphic*, Rect>> all_;
};

// Keeps the glyphs beside their label, because each text is compared with all others. It doesn't
// own the label.
struct ShownText {
  const Label* label;
  std::vector<TextLayout::Glyph> glyphs;

  bool hasGlyphAt(Vec2 screenPoint) const {
    if (!label->rectangle().contains(screenPoint) || Viewport::cutsOff(label->object(), screenPoint))
      return false;
    // The glyphs' cells are in the label's own coordinates, so the point has to be converted
    // before the comparison.
    const Vec2 point = label->rectangle().toLocal(screenPoint);
    return std::ranges::any_of(glyphs,
                               [&](const TextLayout::Glyph& glyph) { return glyph.cell.contains(point); });
  }
};

const char* faultInWording(const ShownText& text) {
  const Label& label = *text.label;
  // This stands before the exemption below: text from outside may be cut off or hold odd
  // characters, but must still be large enough to read.
  if (label.shownSize() < smallestText) return "its text is too small";
  if (label.fromOutside()) return nullptr;
  if (!label.fits()) return "its text doesn't fit";
  // A glyph with id 0 stands for a character that no font has.
  if (std::ranges::count(text.glyphs, 0U, &TextLayout::Glyph::id) > 0)
    return "no font has one of its characters";
  if (label.visibleText().find_first_of("_{") != std::string::npos) return "it shows a key or a placeholder";
  return nullptr;
}

// `text` must be an element of `all` and not a copy, because it is told from the others by its
// address. Otherwise it would run into itself. Only the centre of each glyph's cell is tested, so
// cells may touch or overlap slightly at their edges.
const char* faultOfText(const ShownText& text, std::span<const ShownText> all) {
  if (const char* fault = faultInWording(text)) return fault;
  for (const TextLayout::Glyph& glyph : text.glyphs) {
    const Vec2 point = text.label->rectangle().toScreen(glyph.cell.center());
    if (Viewport::cutsOff(text.label->object(), point)) continue;
    if (!isOnScreen(point)) return "its text leaves the screen";
    for (const ShownText& other : all)
      if (&other != &text && other.hasGlyphAt(point)) return "its text runs into another one";
  }
  return nullptr;
}

// A small control also takes the touches beside it, unless something else is there.
bool hasRoomForAFinger(SceneObject& control, const SceneObject& top) {
  const Rectangle& rectangle = Rectangle::of(control);
  const Vec2 middle = rectangle.rect().center(), size = rectangle.size();
  if (Viewport::cutsOff(control, rectangle.toScreen(middle)))
    return true;  // Its list has to be scrolled first.
  // Just inside half a finger: 0.48 * 112 = 53.76 units from the middle, where half a finger is
  // 56.
  const float far = 0.48f * finger;
  for (const Vec2 way : {Vec2{-far, 0}, {far, 0}, {0, -far}, {0, far}}) {
    // The point lies within the control itself. With a width of 120, 2 * 53.76 = 107.52 is less,
    // so left and right are skipped; with a width of 100 they are tested.
    if (2 * std::abs(way.x) < size.x && 2 * std::abs(way.y) < size.y) continue;
    const Vec2 point = rectangle.toScreen(middle + way);
    if (Viewport::cutsOff(control, point)) continue;
    const std::vector<SceneObject*> hits = Pointers::hitTest(point);
    // A hit outside `top` is accepted, because only parts of the same screen are judged. Within
    // it, the touch must reach the control or something below it.
    if (hits.empty() || (isAtOrBelow(hits.front(), top) && !isAtOrBelow(hits.front(), control))) return false;
  }
  return true;
}

// The early exits come first, because a control that is hidden, collapsed or not yet touchable
// would fail the tests that follow.
const char* faultOfControl(const Control& control, const Catchers& catchers, const SceneObject& top) {
  if (control.object().name() == "Background") return nullptr;
  const Rectangle& rectangle = Rectangle::of(control.object());
  if (rectangle.screenRect().width < 1) return nullptr;  // It is about to pop up.
  const CanvasGroupFields group = CanvasGroup::effectOn(control.object());
  if (group.alpha == 0) return nullptr;      // A scripted sequence hides it.
  if (!group.blocksTouches) return nullptr;  // Its list waits for the backend.
  if (std::min(rectangle.size().x, rectangle.size().y) < smallestControl)
    return "it is too small for a finger";
  // Nine points, at 10, 50 and 90 percent of the width and height, so that rounded corners don't
  // count but a partly covered control is still found.
  constexpr std::array places{0.1f, 0.5f, 0.9f};
  for (const float x : places)
    for (const float y : places) {
      const Vec2 point = rectangle.toScreen(rectangle.rect().pointAt({x, y}));
      if (Viewport::cutsOff(control.object(), point)) continue;
      if (!isOnScreen(point)) return "it leaves the screen";
      const std::vector<const SceneObject*> hits = catchers.at(point);
      if (hits.empty()) return "nothing of it catches a touch";
      // An icon or label within the control may catch the touch for it.
      if (isAtOrBelow(hits.front(), control.object())) continue;
      // Behind a curtain, controls wait until what is open closes again.
      return std::ranges::count(hits, "Curtain", &SceneObject::name) > 0 ? nullptr : "something covers it";
    }
  // Only reached by controls whose shorter side is at least 76. Those below 112 need free space
  // around them.
  if (std::min(rectangle.size().x, rectangle.size().y) < finger && !hasRoomForAFinger(control.object(), top))
    return "a finger beside it touches something else";
  return nullptr;
}

const char* faultOfPicture(const Picture& picture) {
  // A picture without an icon has nothing to look up and is no fault.
  const Text icon = picture.look().icon;
  return icon.empty() || Icon::find(icon) ? nullptr : "no font has its icon";
}

void note(std::vector<std::string>& faults, const Component& part, const char* fault) {
  // The parent's name tells apart parts that share a name, as in "Row/Button: it leaves the
  // screen".
  const SceneObject* parent = part.object().parent();
  if (fault) faults.push_back((parent ? parent->name() + '/' : "") + part.object().name() + ": " + fault);
}

std::vector<ShownText> shownTexts(const SceneObject& top) {
  std::vector<ShownText> texts;
  // Hidden and empty labels are left out here, so they can neither have a fault nor collide with
  // another text.
  for (const Label* label : top.findAllBelow<Label>())
    if (label->shown() && !label->text().empty()) texts.push_back({label, label->glyphs()});
  return texts;
}

}  // namespace

std::vector<std::string> wordingFaults(const SceneObject& top) {
  std::vector<std::string> faults;
  for (const ShownText& text : shownTexts(top)) note(faults, *text.label, faultInWording(text));
  return faults;
}

std::vector<std::string> layoutFaults(const SceneObject& top) {
  std::vector<std::string> faults;
  const std::vector<ShownText> texts = shownTexts(top);
  // Passes the elements of `texts` by reference, as faultOfText() needs.
  for (const ShownText& text : texts) note(faults, *text.label, faultOfText(text, texts));
  const Catchers catchers(top);
  for (const Control* control : top.findAllBelow<Control>())
    note(faults, *control, faultOfControl(*control, catchers, top));
  for (const Picture* picture : top.findAllBelow<Picture>()) note(faults, *picture, faultOfPicture(*picture));
  return faults;
}

}  // namespace engine
