/*
 * Edits one line of text. Typed characters, taps and drags change line_, which holds the text with
 * its caret and selection; setText() then copies the result into text_ and raises the event.
 * showText() chooses the part that has room and gives it to the label, and showMarks() lays the
 * caret and the selection over the label's glyphs. Places count in the whole line, but the label's
 * glyphs count from shownStart_, so whatever compares them must add that.
 */
#include "engine/canvas/TextInput.h"

#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/device/Device.h"
#include "engine/frame/Loop.h"
#include "engine/input/EditKey.h"
#include "engine/input/Input.h"
#include "engine/maths/Shades.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::TextInput, engine::Control, engine::TextInputFields>;

namespace engine {
namespace {

constexpr float caretWidth = 3;
// Lines are measured without the spaces at their end, but the caret stands behind those too.
constexpr std::string_view invisibleCharacter = "\u2060";

// Returns the text in one line, without tags: an empty tag after each "<" keeps what the player types from being
// taken for one.
std::string asTyped(const std::string& text) {
  std::string shown;
  for (const char byte : text)
    shown += byte == '<' ? std::string("<<nobr>") : std::string(1, byte == '\n' ? ' ' : byte);
  return shown;
}

// Returns where each character begins if the label is wide enough for all, and last where the text ends.
std::vector<float> edgesOf(const EditedLine& line, const Label& label) {
  // The width keeps the text in one line, and as the first line is placed whatever its height, a
  // height of 1 drops nothing.
  constexpr Rect longLine{.width = 1e6f, .height = 1};
  const TextLayout layout(asTyped(line.text()) + std::string(invisibleCharacter), label.fontSize(),
                          label.bold());
  std::vector<float> edges;
  float end = 0;
  for (const TextLayout::Glyph& glyph : layout.place(longLine, {}, 1)) {
    // resize() only appends, so the first glyph of a character decides where it begins. A
    // character without a glyph gets the start of the next one: with glyphs for characters 0 and 2
    // only, edges[1] and edges[2] are both the start of the second glyph.
    edges.resize(std::max(edges.size(), glyph.character + 1), glyph.cell.x);
    end = glyph.cell.max().x;
  }
  // Whatever glyphs came out, there must be an entry for each place up to line.size(), because
  // chooseShownPart() reads them all by index.
  edges.resize(line.size() + 1, end);
  return edges;
}

}  // namespace

void TextInput::validate() {
  if (!label_) throw NotFoundError("a text input needs a label");
}

void TextInput::onCreated() {
  Control::onCreated();
  line_.setText(text_.view());
  line_.moveCaret(std::string::npos, false);
  showText();
}

void TextInput::setText(std::string text) {
  // Typing ends here too, so a key that only moves the caret raises no event.
  if (text == text_.view()) return;
  setTextSilently(text);
  onValueChanged(text);
}

void TextInput::setTextSilently(std::string text) {
  text_ = text;
  line_.setText(text);
  showText();
}

void TextInput::focus() {
  if (!interactable() || !activeAndEnabled()) return;
  focused_ = true;
  showText();
}

void TextInput::endEdit() {
  // Clearing the flag first makes a repeated call do nothing, such as one from onDisabled() or
  // from a listener of onEndEdit, so the event comes once for each time the field had the focus.
  if (!std::exchange(focused_, false)) return;
  dragPoint_.reset();
  showText();
  // onLateUpdate() skips a field without focus, so the marks have to be hidden here.
  showMarks();
  onEndEdit(text());
}

void TextInput::onUpdate() {
  if (!focused_) return;
  if (!interactable() || isTouchedElsewhere()) return endEdit();
  if (dragPoint_) selectTo(*dragPoint_);  // Outside the field this goes on while the finger rests.
  // Focus is checked for each character because Enter or a listener can end it midway. If "a",
  // Enter and "b" arrive in one frame, the "b" is dropped.
  for (const char32_t character : Input::typed())
    if (focused_) character == Input::enter ? endEdit() : type(character);
}

bool TextInput::isTouchedElsewhere() const {
  // Only a touch that begins outside counts, so a drag that started in the field may leave it.
  return std::ranges::any_of(Input::touchChanges(), [&](const TouchChange& change) {
    return change.kind == TouchChange::Kind::Down && !Rectangle::of(object()).contains(change.touch.position);
  });
}

void TextInput::type(char32_t character) {
  const std::size_t limit =
      characterLimit_ > 0 ? static_cast<std::size_t>(characterLimit_) : std::string::npos;
  const bool cuts = character == typedAs(EditKey::Cut);
  if (cuts || character == typedAs(EditKey::Copy)) {
    // Without a selection the clipboard keeps what it had.
    if (const std::string selected = line_.selected(); !selected.empty()) Device::clipboard = selected;
    if (cuts) line_.eraseSelection();
  } else if (character == typedAs(EditKey::Paste)) {
    line_.insert(Device::clipboard, limit);
  } else {
    line_.type(character, limit);
  }
  setText(line_.text());
  showText();  // The caret may have moved.
}

void TextInput::onClick(const PointerEvent& event) {
  constexpr double longestDoubleTap = 0.4;
  // The place must be found before focus() is called, since that may show another part of the line
  // under the same point.
  const std::size_t place = placeNear(event.position);
  const bool isSecondTap =
      place == lastTapPlace_ && Loop::exactRealTime() - lastTapTime_ <= longestDoubleTap && lastTapTime_ >= 0;
  lastTapPlace_ = place;
  // A second tap resets the time, so the next tap starts anew. Of three taps on one place at 10.0,
  // 10.3 and 10.5 seconds, the second selects the word and the third just places the caret.
  lastTapTime_ = isSecondTap ? -1 : Loop::exactRealTime();
  isSecondTap ? line_.selectWordAt(place) : line_.moveCaret(place, Input::isHeld(Key::LeftShift));
  focus();
}

void TextInput::onBeginDrag(const PointerEvent& event) {
  // The selection is anchored where the finger went down, not where it was when the drag was
  // noticed.
  line_.moveCaret(placeNear(event.pressPosition), false);
  focus();
}

void TextInput::onEndDrag(const PointerEvent& event) {
  if (!std::exchange(dragPoint_, std::nullopt)) return;
  selectTo(event.position);
}

void TextInput::selectTo(Vec2 screenPoint) {
  line_.moveCaret(placeNear(screenPoint), true);
  showText();
}

void TextInput::onLateUpdate() {
  // The shown part was chosen for the old width, so a resized label needs a new choice, with or
  // without focus.
  if (label_ && label_->rectangle().size().x != shownWidth_) showText();
  if (focused_) showMarks();
}

// ---- What it shows

void TextInput::showText() {
  if (label_) {
    chooseShownPart();
    std::string shown = asTyped(line_.textBetween(shownStart_, shownEnd_));
    if (focused_ && shown.ends_with(' ')) shown += invisibleCharacter;
    label_->setText(shown);
  }
  if (placeholder_) placeholder_->setActive(text_.empty() && !focused_);
  if (whileFocused_) whileFocused_->setActive(focused_);
}

void TextInput::chooseShownPart() {
  // The start moves right until the caret has room, then left as long as all the rest of the line
  // still fits, and last the end is cut. With 12 characters of width 10, room for 50 and the caret
  // at 8, a start of 0 becomes 3 and the end becomes 8.
  const std::vector<float> edges = edgesOf(line_, *label_);
  shownWidth_ = label_->rectangle().size().x;
  // Room is kept for the caret behind the last character. It must not be negative, or the loops
  // below would not end, as even an empty part would not fit.
  const float room = std::max(shownWidth_ - caretWidth, 0.0f);
  const auto fits = [&](std::size_t start, std::size_t end) { return edges[end] - edges[start] <= room; };
  // Without focus the text is shown from its beginning.
  const std::size_t caret = focused_ ? line_.caret() : 0;
  shownStart_ = std::min(shownStart_, caret);
  while (!fits(shownStart_, caret)) shownStart_ = line_.after(shownStart_);
  while (shownStart_ > 0 && fits(line_.before(shownStart_), line_.size()))
    shownStart_ = line_.before(shownStart_);
  shownEnd_ = line_.size();
  while (!fits(shownStart_, shownEnd_)) shownEnd_ = std::max(line_.before(shownEnd_), shownStart_);
}

Rect TextInput::caretAt(std::size_t place) const {
  const std::vector<TextLayout::Glyph> glyphs = label_->glyphs();
  // A character may have no glyph of its own, so the first glyph at or after the place is taken;
  // behind the last glyph its right edge serves.
  const auto next =
      std::ranges::find_if(glyphs, [&](const auto& glyph) { return glyph.character + shownStart_ >= place; });
  if (next != glyphs.end()) return {next->cell.x, next->cell.y, 0, next->cell.height};
  if (!glyphs.empty())
    return {glyphs.back().cell.max().x, glyphs.back().cell.y, 0, glyphs.back().cell.height};
  // An empty label has no glyph to go by, so this computes where TextLayout::place() would put a
  // single line. At font size 50 and a vertical alignment of 0.5 the line is 60 high and begins 30
  // below the anchor.
  const Vec2 alignment = fractionOf(label_->alignment());
  const Vec2 anchor = label_->rectangle().rect().pointAt(alignment);
  const float height = label_->fontSize() * TextLayout::lineHeight;
  return {anchor.x, anchor.y - height * alignment.y, 0, height};
}

std::size_t TextInput::placeNear(Vec2 screenPoint) const {
  const float x = label_->rectangle().toLocal(screenPoint).x;
  const Rect area = label_->rectangle().rect();
  // A point beyond the edge gives a place one character outside the shown part. As onUpdate()
  // repeats this while the finger rests there, the text scrolls by one character a frame.
  if (x < area.x && shownStart_ > 0) return line_.before(shownStart_);
  if (x > area.max().x && shownEnd_ < line_.size()) return line_.after(shownEnd_);
  std::size_t nearest = shownStart_;
  for (std::size_t place = shownStart_; place < shownEnd_;) {
    place = line_.after(place);
    if (std::abs(caretAt(place).x - x) < std::abs(caretAt(nearest).x - x)) nearest = place;
  }
  return nearest;
}

void TextInput::showMarks() {
  if (!label_) return;
  std::optional<Rect> caret, selection;
  if (focused_) {
    caret = caretAt(line_.caret());
    caret->x -= caretWidth / 2;
    caret->width = caretWidth;
    // The selection is cut to the shown part. If it is empty or lies wholly outside, the width is
    // not positive and the mark is hidden.
    selection = caretAt(std::max(line_.selectionStart(), shownStart_));
    selection->width = caretAt(std::min(line_.selectionEnd(), shownEnd_)).x - selection->x;
    if (selection->width <= 0) selection.reset();
  }
  showMark(caretMark_, "Caret", 1, caret);
  showMark(selectionMark_, "Selection", 0.35f, selection);
}

void TextInput::showMark(Ref<Picture>& mark, const char* name, float opacity,
                         std::optional<Rect> area) const {
  // A mark is created when it is first needed, below the label's object because its area is in the
  // label's space. Later it is only switched on and off.
  if (!mark && area) {
    SceneObject& object = label_->object().addChild(name);
    object.add<Rectangle>();
    mark = &object.add<Picture>();
    mark->setCatchesTouches(false);
    mark->setColor(faded(label_->color(), opacity));
  }
  if (!mark) return;
  mark->object().setActive(area.has_value());
  if (!area) return;
  mark->rectangle().setSize(area->size());
  mark->transform().setLocalPosition({area->center().x, area->center().y, 0});
}

}  // namespace engine
