#pragma once
#include "engine/text/Culture.h"

namespace engine {

// Text is UTF-8 everywhere. Bytes that aren't UTF-8 read as U+FFFD.
//
// Where a length or a place in a text is counted (a name's longest form, a stored hash), it is in UTF-16
// units: most characters are one, emoji two.
std::u16string toUtf16(std::string_view text);
std::string toUtf8(std::u16string_view units);
// Bytes of another encoding, such as "iso-8859-1"; none when it is not known.
std::optional<std::string> toUtf8(std::string_view bytes, std::string_view encoding);
std::size_t utf16Length(std::string_view text);

// White space is all of Unicode's, such as the no-break space and the Japanese full-width one.
std::string_view trim(std::string_view text);
bool isBlank(std::string_view text);  // Empty or nothing but white space.

// Letters keep their number: "ß" stays "ß". Pass a culture only for what a player reads: a Turkish "i" has
// another capital, so names and codes would no longer match.
std::string upperCase(std::string_view text, const Culture& culture = invariantCulture);
std::string lowerCase(std::string_view text, const Culture& culture = invariantCulture);
std::string capitalized(std::string_view text);  // The first letter in upper case.
bool equalsIgnoringCase(std::string_view a, std::string_view b);

// Splits at every separator; "a,,b" has an empty part in its middle, and "" is one empty part. The parts look
// into the given text.
std::vector<std::string_view> split(std::string_view text, std::string_view separator);
std::string replaceAll(std::string_view text, std::string_view from, std::string_view to);

// For anything that holds texts.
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
