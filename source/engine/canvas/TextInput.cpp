#include "engine/canvas/TextInput.h"

#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/device/Device.h"
#include "engine/input/EditKey.h"
#include "engine/input/Input.h"
#include "engine/maths/Shades.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::TextInput, engine::Control, engine::TextInputFields>;

namespace engine {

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
  if (!std::exchange(focused_, false)) return;
  showText();
  showMarks();
  onEndEdit(text());
}

void TextInput::onUpdate() {
  if (!focused_) return;
  if (!interactable() || isTouchedElsewhere()) return endEdit();
  for (const char32_t character : Input::typed())
    if (focused_) character == Input::enter ? endEdit() : type(character);
}

bool TextInput::isTouchedElsewhere() const {
  return std::ranges::any_of(Input::touchChanges(), [&](const TouchChange& change) {
    return change.kind == TouchChange::Kind::Down && !Rectangle::of(object()).contains(change.touch.position);
  });
}

void TextInput::type(char32_t character) {
  const std::size_t limit =
      characterLimit_ > 0 ? static_cast<std::size_t>(characterLimit_) : std::string::npos;
  const bool cuts = character == typedAs(EditKey::Cut);
  if (cuts || character == typedAs(EditKey::Copy)) {
    if (const std::string selected = line_.selected(); !selected.empty()) Device::clipboard = selected;
    if (cuts) line_.eraseSelection();
  } else if (character == typedAs(EditKey::Paste)) {
    line_.insert(Device::clipboard, limit);
  } else {
    line_.type(character, limit);
  }
  setText(line_.text());
}

void TextInput::onClick(const PointerEvent& event) {
  focus();
  line_.moveCaret(placeNear(event.position), Input::isHeld(Key::LeftShift));
}

void TextInput::onBeginDrag(const PointerEvent& event) {
  focus();
  line_.moveCaret(placeNear(event.pressPosition), false);
}

void TextInput::onDrag(const PointerEvent& event) { line_.moveCaret(placeNear(event.position), true); }

void TextInput::onLateUpdate() {
  if (focused_) showMarks();
}

// ---- What it shows

Rect TextInput::caretAt(std::size_t place) const {
  const std::vector<TextLayout::Glyph> glyphs = label_->glyphs();
  const auto next = std::ranges::find_if(glyphs, [&](const auto& glyph) { return glyph.character >= place; });
  if (next != glyphs.end()) return {next->cell.x, next->cell.y, 0, next->cell.height};
  if (!glyphs.empty())
    return {glyphs.back().cell.max().x, glyphs.back().cell.y, 0, glyphs.back().cell.height};
  const Vec2 alignment = fractionOf(label_->alignment());
  const Vec2 anchor = label_->rectangle().rect().pointAt(alignment);
  const float height = label_->fontSize() * TextLayout::lineHeight;
  return {anchor.x, anchor.y - height * alignment.y, 0, height};
}

std::size_t TextInput::placeNear(Vec2 screenPoint) const {
  const Vec2 point = label_->rectangle().toLocal(screenPoint);
  std::size_t nearest = 0;
  float least = std::numeric_limits<float>::infinity();
  const auto offer = [&](std::size_t place, float x, Rect line) {
    const float otherLine = std::max({line.y - point.y, point.y - line.max().y, 0.0f});
    const float distance = std::abs(x - point.x) + 1000 * otherLine;
    if (distance < least) nearest = place;
    least = std::min(least, distance);
  };
  for (const TextLayout::Glyph& glyph : label_->glyphs()) {
    offer(glyph.character, glyph.cell.x, glyph.cell);
    offer(glyph.character + 1, glyph.cell.max().x, glyph.cell);
  }
  return nearest;
}

Picture& TextInput::addMark() {
  const bool isCaret = marks_.empty();
  SceneObject& mark = label_->object().addChild(isCaret ? "Caret" : "Selection");
  mark.add<Rectangle>();
  auto& picture = mark.add<Picture>();
  picture.setCatchesTouches(false);
  picture.setColor(isCaret ? label_->color() : faded(label_->color(), 0.35f));
  return picture;
}

void TextInput::showMarks() {
  constexpr float caretWidth = 3;
  if (!label_) return;
  std::vector<Rect> areas;
  if (focused_) {
    areas.push_back(caretAt(line_.caret()));
    areas.front().x -= caretWidth / 2;
    areas.front().width = caretWidth;
    for (const TextLayout::Glyph& glyph : label_->glyphs()) {
      if (glyph.character < line_.selectionStart() || glyph.character >= line_.selectionEnd()) continue;
      if (areas.size() == 1 || areas.back().y != glyph.cell.y)
        areas.push_back({.x = glyph.cell.x, .y = glyph.cell.y, .height = glyph.cell.height});
      areas.back().width = glyph.cell.max().x - areas.back().x;
    }
  }
  while (marks_.size() < areas.size()) marks_.emplace_back(&addMark());
  for (std::size_t i = 0; i < marks_.size(); ++i) {
    if (!marks_[i]) continue;
    marks_[i]->object().setActive(i < areas.size());
    if (i >= areas.size()) continue;
    marks_[i]->rectangle().setSize(areas[i].size());
    marks_[i]->transform().setLocalPosition({areas[i].center().x, areas[i].center().y, 0});
  }
}

void TextInput::showText() const {
  // An empty tag after each "<" keeps what the player types from being taken for a tag.
  std::string shown;
  for (const char byte : text_.view()) shown += byte == '<' ? std::string("<<nobr>") : std::string(1, byte);
  // Lines are measured without the spaces at their end, but the caret stands behind those too.
  constexpr std::string_view invisibleCharacter = "\u2060";
  if (focused_ && shown.ends_with(' ')) shown += invisibleCharacter;
  if (label_) label_->setText(shown);
  if (placeholder_) placeholder_->setActive(text_.empty() && !focused_);
  if (whileFocused_) whileFocused_->setActive(focused_);
}

}  // namespace engine
