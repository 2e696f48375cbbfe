#include "engine/canvas/TextInput.h"

#include <unicode/unistr.h>

#include "engine/canvas/Rectangle.h"
#include "engine/input/Input.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::TextInput, engine::Control, engine::TextInputFields>;

namespace engine {

void TextInput::validate() {
  if (!label_) throw NotFoundError("a text input needs a label");
}

void TextInput::onCreated() {
  Control::onCreated();
  showText();
}

void TextInput::setText(std::string text) {
  if (text == text_.view()) return;
  setTextSilently(text);
  onValueChanged(text);
}

void TextInput::setTextSilently(std::string text) {
  text_ = text;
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
  icu::UnicodeString edited = icu::UnicodeString::fromUTF8(text());
  if (character == Input::backspace)
    edited.truncate(edited.moveIndex32(edited.length(), -1));
  else if (character >= ' ' && (characterLimit_ <= 0 || edited.countChar32() < characterLimit_))
    edited.append(static_cast<UChar32>(character));
  std::string bytes;
  setText(edited.toUTF8String(bytes));
}

void TextInput::showText() const {
  // An empty tag after each "<" keeps what the player types from being taken for a tag.
  std::string shown;
  for (const char byte : text_.view()) shown += byte == '<' ? std::string("<<nobr>") : std::string(1, byte);
  if (label_) label_->setText(focused_ ? shown + '|' : shown);
  if (placeholder_) placeholder_->setActive(text_.empty() && !focused_);
  if (whileFocused_) whileFocused_->setActive(focused_);
}

}  // namespace engine
