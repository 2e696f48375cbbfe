#include "engine/canvas/RichText.h"

#include "engine/text/Unicode.h"

namespace engine {
namespace {

constexpr std::string_view tagNames[] = {"align", "alpha", "b", "br",   "color",  "font", "i",   "indent",
                                         "link",  "nobr",  "s", "size", "sprite", "sub",  "sup", "u"};

// "color" of "<color=red>", "/b" of "</b>".
std::string nameOfTag(std::string_view tag) { return lowerCase(tag.substr(1, tag.find_first_of("= >") - 1)); }

std::string_view valueOfTag(std::string_view tag) {
  const std::size_t equals = tag.find('=');
  if (equals == std::string_view::npos) return {};
  const std::string_view value = tag.substr(equals + 1, tag.size() - equals - 2);
  const bool quoted = value.size() >= 2 && value.front() == '"' && value.back() == '"';
  return quoted ? value.substr(1, value.size() - 2) : value;
}

// With its brackets; empty when the text doesn't begin with one.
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
  characters_.push_back({place, character.front()});
  visibleText_ += character;
}

void RichText::applyTag(std::string_view tag, std::size_t place) {
  const std::string name = nameOfTag(tag);
  if (name == "br") addCharacter("\n", place);
  if (name == "link" || name == "/link") closeLink(place);
  if (name == "link") openLink_ = TextLink{.id = std::string(valueOfTag(tag)), .start = place + tag.size()};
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

std::vector<RichText::Line> RichText::lines(std::size_t charactersPerLine) const {
  std::vector<Line> found;
  if (characters_.empty()) return found;
  std::size_t first = 0;
  std::optional<std::size_t> lastSpace;
  const auto endLine = [&](std::size_t end, std::size_t next) {
    found.push_back({first, end - first});
    first = next;
    lastSpace.reset();
  };
  for (std::size_t i = 0; i < characters_.size(); ++i) {
    if (characters_[i].firstByte == ' ') lastSpace = i;
    if (characters_[i].firstByte == '\n')
      endLine(i, i + 1);
    else if (i - first >= std::max<std::size_t>(charactersPerLine, 1))
      lastSpace ? endLine(*lastSpace, *lastSpace + 1) : endLine(i, i);
  }
  endLine(characters_.size(), 0);
  return found;
}

}  // namespace engine
