#pragma once
#include "engine/text/Culture.h"

namespace engine {

// Text is UTF-8 everywhere. Bytes that aren't UTF-8 read as U+FFFD.
//
// Where a length or a place in a text is counted (a name's longest form, a stored hash), it is in UTF-16
// units: most characters are one, emoji two.
std::u16string toUtf16(std::string_view text);
std::string toUtf8(std::u16string_view units);
// Converts bytes in another encoding, such as "iso-8859-1". Returns nullopt when the encoding is unknown.
std::optional<std::string> toUtf8(std::string_view bytes, std::string_view encoding);
std::size_t utf16Length(std::string_view text);

// Removes white space from both ends: that of all Unicode, such as the no-break space and the Japanese
// full-width one.
std::string_view trim(std::string_view text);
bool isBlank(std::string_view text);  // Empty or nothing but white space.

// Never changes the number of letters: "ß" stays "ß". Pass a culture only for text that a player reads: a
// Turkish "i" has another capital, so names and codes would no longer match.
std::string upperCase(std::string_view text, const Culture& culture = invariantCulture);
std::string lowerCase(std::string_view text, const Culture& culture = invariantCulture);
std::string capitalized(std::string_view text);  // The first letter in upper case.
bool equalsIgnoringCase(std::string_view a, std::string_view b);

// Splits at every separator: "a,,b" has an empty part in its middle, and "" is one empty part. The parts
// point into the given text.
std::vector<std::string_view> split(std::string_view text, std::string_view separator);
std::string replaceAll(std::string_view text, std::string_view from, std::string_view to);

// Accepts any container of texts.
template <class Texts>
std::string join(const Texts& texts, std::string_view separator) {
  std::string all;
  bool first = true;
  for (const std::string_view text : texts) {
    if (!first) all += separator;
    all += text;
    first = false;
  }
  return all;
}

}  // namespace engine
