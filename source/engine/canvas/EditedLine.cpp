#include "engine/canvas/EditedLine.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include "engine/input/EditKey.h"
#include "engine/input/Input.h"

namespace engine {
namespace {

std::string utf8Of(std::u32string_view characters) {
  std::string bytes;
  for (const char32_t character : characters)
    icu::UnicodeString(static_cast<UChar32>(character)).toUTF8String(bytes);
  return bytes;
}

std::u32string charactersOf(std::string_view text) {
  const icu::UnicodeString units = icu::UnicodeString::fromUTF8(std::string(text));
  std::u32string characters;
  for (int i = 0; i < units.length(); i = units.moveIndex32(i, 1))
    characters += static_cast<char32_t>(units.char32At(i));
  return characters;
}

constexpr char32_t joiner = 0x200d;  // Makes one emoji of two.

bool continuesCharacter(char32_t character) {
  return character == joiner ||
         u_getIntPropertyValue(static_cast<UChar32>(character), UCHAR_GRAPHEME_CLUSTER_BREAK) == U_GCB_EXTEND;
}

bool isInWord(char32_t character) { return u_isalnum(static_cast<UChar32>(character)) != 0; }

}  // namespace

std::string EditedLine::textBetween(std::size_t start, std::size_t end) const {
  return utf8Of(std::u32string_view(characters_).substr(start, end - start));
}

void EditedLine::setText(std::string_view text) {
  const std::size_t earlier = characters_.size();
  characters_ = charactersOf(text);
  const auto moved = [&](std::size_t place) {
    return characters_.size() - std::min(earlier - place, characters_.size());
  };
  caret_ = moved(caret_);
  anchor_ = moved(anchor_);
}

void EditedLine::moveCaret(std::size_t place, bool selecting) {
  caret_ = std::min(place, characters_.size());
  if (!selecting) anchor_ = caret_;
}

void EditedLine::selectWordAt(std::size_t place) {
  moveCaret(place, false);
  while (anchor_ > 0 && isInWord(characters_[anchor_ - 1])) --anchor_;
  while (caret_ < size() && isInWord(characters_[caret_])) ++caret_;
}

void EditedLine::insert(std::string_view text, std::size_t limit) {
  std::u32string added = charactersOf(text);
  std::ranges::replace_if(added, [](char32_t each) { return each < ' '; }, U' ');
  eraseSelection();
  added.resize(std::min(added.size(), limit - std::min(limit, characters_.size())));
  characters_.insert(caret_, added);
  moveCaret(caret_ + added.size(), false);
}

void EditedLine::eraseSelection() {
  const std::size_t start = selectionStart();
  characters_.erase(start, selectionEnd() - start);
  moveCaret(start, false);
}

void EditedLine::type(char32_t character, std::size_t limit) {
  const bool deletes = character == typedAs(EditKey::Delete);
  if (character == Input::backspace || deletes) {
    if (caret_ == anchor_) caret_ = deletes ? after(caret_) : before(caret_);
    eraseSelection();
  } else if (character >= typedAs(EditKey::Left)) {
    moveBy(character);
  } else if (character >= ' ') {
    insert(utf8Of({&character, 1}), limit);
  }
}

void EditedLine::moveBy(char32_t editKey) {
  const bool selecting = editKey >= typedAs(EditKey::Left, true);
  const bool leavesSelection = !selecting && caret_ != anchor_;
  switch (EditKey(editKey - (selecting ? selects : 0))) {
    case EditKey::Left: return moveCaret(leavesSelection ? selectionStart() : before(caret_), selecting);
    case EditKey::Right: return moveCaret(leavesSelection ? selectionEnd() : after(caret_), selecting);
    case EditKey::WordLeft: return moveCaret(wordBefore(caret_), selecting);
    case EditKey::WordRight: return moveCaret(wordAfter(caret_), selecting);
    case EditKey::Home: return moveCaret(0, selecting);
    case EditKey::End: return moveCaret(characters_.size(), selecting);
    case EditKey::SelectAll: anchor_ = 0; return moveCaret(characters_.size(), true);
    default: return;
  }
}

std::size_t EditedLine::before(std::size_t place) const {
  if (place > 0) --place;
  while (place > 0 && (continuesCharacter(characters_[place]) || characters_[place - 1] == joiner)) --place;
  return place;
}

std::size_t EditedLine::after(std::size_t place) const {
  const std::size_t end = characters_.size();
  if (place < end) ++place;
  while (place < end && (continuesCharacter(characters_[place]) || characters_[place - 1] == joiner)) ++place;
  return place;
}

std::size_t EditedLine::wordBefore(std::size_t place) const {
  while (place > 0 && !isInWord(characters_[place - 1])) --place;
  while (place > 0 && isInWord(characters_[place - 1])) --place;
  return place;
}

std::size_t EditedLine::wordAfter(std::size_t place) const {
  while (place < characters_.size() && isInWord(characters_[place])) ++place;
  while (place < characters_.size() && !isInWord(characters_[place])) ++place;
  return place;
}

}  // namespace engine
