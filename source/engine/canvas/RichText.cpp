#include "engine/canvas/RichText.h"

#include <unicode/utf8.h>

#include "engine/maths/Shades.h"
#include "engine/text/Culture.h"
#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"

namespace engine {
namespace {

constexpr std::string_view tagNames[] = {"align", "alpha", "b", "br",   "color",  "font", "i",   "indent",
                                         "link",  "nobr",  "s", "size", "sprite", "sub",  "sup", "u"};

// Returns "color" for "<color=red>", "/b" for "</b>".
std::string nameOfTag(std::string_view tag) { return lowerCase(tag.substr(1, tag.find_first_of("= >") - 1)); }

std::string_view valueOfTag(std::string_view tag) {
  const std::size_t equals = tag.find('=');
  if (equals == std::string_view::npos) return {};
  const std::string_view value = tag.substr(equals + 1, tag.size() - equals - 2);
  const bool quoted = value.size() >= 2 && value.front() == '"' && value.back() == '"';
  return quoted ? value.substr(1, value.size() - 2) : value;
}

// Returns the tag at the beginning of the text, with its brackets, or an empty text.
std::string_view leadingTag(std::string_view text) {
  if (!text.starts_with('<')) return {};
  const std::size_t end = text.find_first_of("<>", 1);
  if (end == std::string_view::npos || text[end] != '>') return {};
  const std::string_view tag = text.substr(0, end + 1);
  std::string name = nameOfTag(tag);
  if (name.starts_with('/')) name.erase(0, 1);
  return std::ranges::count(tagNames, name) > 0 ? tag : std::string_view();
}

std::string_view leadingCharacter(std::string_view text) {
  std::size_t bytes = 1;
  while (bytes < text.size() && (text[bytes] & 0xc0) == 0x80) ++bytes;  // UTF-8 goes on
  return text.substr(0, bytes);
}

std::optional<Color> colorOfTag(std::string_view value) {
  constexpr std::pair<std::string_view, Color> named[] = {{"black", {0, 0, 0}},
                                                          {"blue", {0, 0, 1}},
                                                          {"green", {0, 1, 0}},
                                                          {"orange", {1, 0.5f, 0}},
                                                          {"purple", {0.63f, 0.13f, 0.94f}},
                                                          {"red", {1, 0, 0}},
                                                          {"white", {1, 1, 1}},
                                                          {"yellow", {1, 0.92f, 0.02f}}};
  for (const auto& [name, color] : named)
    if (name == value) return color;
  return parseColor(value);
}

std::optional<RichText::Size> sizeOfTag(std::string_view value) {
  constexpr float largest = 1000;  // Texts come from servers too.
  const bool isPercent = value.ends_with('%'), isChange = value.starts_with('+') || value.starts_with('-');
  const auto number = parseFloat(value.substr(0, value.size() - (isPercent ? 1 : 0)), invariantCulture);
  if (!number || !(std::abs(*number) <= largest)) return std::nullopt;
  if (isPercent) return RichText::Size{*number / 100, 0};
  return RichText::Size{isChange ? 1.0f : 0.0f, *number};
}

// Makes `value` the present one until the closing tag. When there is no value, the present one stays.
template <class T, class Given>
void openNested(std::vector<T>& outer, T& present, const std::optional<Given>& value) {
  outer.push_back(present);
  if (value) present = *value;
}

template <class T>
void closeNested(std::vector<T>& outer, T& present) {
  if (outer.empty()) return;
  present = outer.back();
  outer.pop_back();
}

}  // namespace

RichText::RichText(std::string_view text) {
  for (std::size_t place = 0; place < text.size();) {
    const std::string_view tag = leadingTag(text.substr(place));
    const std::string_view piece = tag.empty() ? leadingCharacter(text.substr(place)) : tag;
    tag.empty() ? addCharacter(piece, place) : applyTag(piece, place);
    place += piece.size();
  }
  closeLink(text.size());
}

void RichText::addCharacter(std::string_view character, std::size_t place) {
  UChar32 code = 0;
  std::size_t read = 0;
  U8_NEXT_OR_FFFD(character, read, character.size(), code);  // NOLINT(bugprone-inc-dec-in-conditions)
  characters_.push_back({place, static_cast<char32_t>(code), style_});
  visibleText_ += character;
}

void RichText::applyTag(std::string_view tag, std::size_t place) {
  const std::string name = nameOfTag(tag);
  applyStyleTag(name, valueOfTag(tag));
  if (name == "br") addCharacter("\n", place);
  if (name == "link" || name == "/link") closeLink(place);
  if (name == "link") openLink_ = TextLink{.id = std::string(valueOfTag(tag)), .start = place + tag.size()};
}

void RichText::applyStyleTag(std::string_view name, std::string_view value) {
  const bool opens = !name.starts_with('/');
  if (!opens) name.remove_prefix(1);
  if (name == "b") style_.bold = opens;
  if (name == "i") style_.italic = opens;
  if (name == "s") style_.struck = opens;
  if (name == "u") style_.underlined = opens;
  if (name == "color")
    opens ? openNested(outerColors_, style_.color, colorOfTag(value))
          : closeNested(outerColors_, style_.color);
  if (name == "size")
    opens ? openNested(outerSizes_, style_.size, sizeOfTag(value)) : closeNested(outerSizes_, style_.size);
}

void RichText::closeLink(std::size_t place) {
  std::optional<TextLink> link = std::exchange(openLink_, std::nullopt);
  if (!link) return;
  const auto first = std::ranges::lower_bound(characters_, link->start, {}, &Character::place);
  if (first == characters_.end()) return;
  link->firstCharacter = first->place;
  link->end = place;
  links_.push_back(std::move(*link));
}

static bool isLetter(char32_t code) { return code > 127 || std::isalpha(static_cast<int>(code)) != 0; }

// "Ankylosaurus-DNA" may go on in the next line, "-5" and "3-4" may not.
static bool isHyphen(std::span<const RichText::Character> characters, std::size_t place) {
  return characters[place].code == '-' && place > 0 && place + 1 < characters.size() &&
         isLetter(characters[place - 1].code) && isLetter(characters[place + 1].code);
}

std::vector<RichText::Line> RichText::lines(float width, std::span<const float> advances) const {
  std::vector<Line> found;
  if (characters_.empty()) return found;
  for (std::size_t first = 0; first <= characters_.size();) {
    std::size_t end = first;
    std::optional<Line> beforeBreak;
    std::size_t afterBreak = 0;
    bool full = false;
    for (float used = 0; end < characters_.size() && characters_[end].code != '\n'; ++end) {
      if (characters_[end].code == ' ') {
        beforeBreak = {first, end - first};
        afterBreak = end + 1;
      }
      used += advances[end];
      full = used > width && end > first;
      if (full) break;
      if (isHyphen(characters_, end)) {
        afterBreak = end + 1;
        beforeBreak = {first, afterBreak - first};
      }
    }
    const bool breaksWord = full && !beforeBreak;
    found.push_back(full && beforeBreak ? *beforeBreak : Line{first, end - first});
    first = full && beforeBreak ? afterBreak : breaksWord ? end : end + 1;
  }
  return found;
}

}  // namespace engine
