/*
 * Decodes UTF-8 one code point at a time and builds conversion, case, trimming and comparison on
 * that. takeCharacter shortens the caller's view from the front and append writes a code point
 * back, so changeCase is a loop over the two until the view is empty. split and replaceAll work on
 * bytes instead: they cut views out of the text and join them again.
 */
#include "engine/text/Unicode.h"

#include <unicode/uchar.h>
#include <unicode/ucnv.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

namespace engine {

namespace {

// The text must not be empty, because the macro reads the first byte before it checks the length.
// Each call removes at least one byte, even from broken input, so loops that run until the text is
// empty come to an end.
UChar32 takeCharacter(std::string_view& text) {
  UChar32 character = 0;
  std::size_t length = 0;
  U8_NEXT_OR_FFFD(text.data(), length, text.size(), character);  // NOLINT(bugprone-inc-dec-in-conditions)
  text.remove_prefix(length);
  return character;
}

// The macro checks nothing, so the character has to be a valid code point. The decoders ensure
// that by giving U+FFFD for broken input.
void append(std::string& text, UChar32 character) {
  std::array<char, U8_MAX_LENGTH> bytes{};
  std::size_t length = 0;
  U8_APPEND_UNSAFE(bytes.data(), length, character);
  text.append(bytes.data(), length);
}

// u_toupper knows no language, so the dotted capital is handled first. The dotless "ı" needs no
// case of its own: it becomes "I" anyway.
UChar32 upper(UChar32 character, const Culture& culture) {
  if (character == U'i' && culture.hasDottedCapitalI) return U'İ';
  return u_toupper(character);
}

UChar32 lower(UChar32 character, const Culture& culture) {
  if (character == U'I' && culture.hasDottedCapitalI) return U'ı';
  return u_tolower(character);
}

std::string changeCase(std::string_view text, UChar32 (*change)(UChar32, const Culture&),
                       const Culture& culture) {
  std::string result;
  // Only a first guess: "i" takes one byte and "İ" two, so the result may outgrow it.
  result.reserve(text.size());
  while (!text.empty()) append(result, change(takeCharacter(text), culture));
  return result;
}

}  // namespace

std::u16string toUtf16(std::string_view text) {
  std::u16string units;
  // Enough for any text: one to three bytes give one unit, four bytes give two.
  units.reserve(text.size());
  while (!text.empty()) {
    const UChar32 character = takeCharacter(text);
    // Beyond 16 bits a character needs a surrogate pair: U+1F600 becomes 0xD83D, 0xDE00.
    if (character > 0xFFFF) {
      units += U16_LEAD(character);
      units += U16_TRAIL(character);
    } else {
      units += static_cast<char16_t>(character);
    }
  }
  return units;
}

std::string toUtf8(std::u16string_view units) {
  std::string text;
  text.reserve(units.size());
  for (std::size_t i = 0; i < units.size();) {
    UChar32 character = 0;
    U16_NEXT_OR_FFFD(units.data(), i, units.size(), character);
    append(text, character);
  }
  return text;
}

std::optional<std::string> toUtf8(std::string_view bytes, std::string_view encoding) {
  const std::string name(encoding);
  UErrorCode error = U_ZERO_ERROR;
  if (ucnv_countAliases(name.c_str(), &error) == 0) return std::nullopt;  // would be looked for as a file
  const std::unique_ptr<UConverter, decltype(&ucnv_close)> converter(ucnv_open(name.c_str(), &error),
                                                                     ucnv_close);
  if (U_FAILURE(error)) return std::nullopt;
  std::u16string units(bytes.size() * 2, u'\0');  // no byte gives more than two
  const std::int32_t length =
      ucnv_toUChars(converter.get(), units.data(), static_cast<std::int32_t>(units.size()), bytes.data(),
                    static_cast<std::int32_t>(bytes.size()), &error);
  units.resize(static_cast<std::size_t>(length));
  return toUtf8(units);
}

std::size_t utf16Length(std::string_view text) {
  std::size_t length = 0;
  while (!text.empty()) length += takeCharacter(text) > 0xFFFF ? 2 : 1;
  return length;
}

std::string_view trim(std::string_view text) {
  // The character is taken from a copy, and the text follows only if it was white space, so the
  // first other character stays.
  for (std::string_view rest = text; !text.empty() && u_isUWhiteSpace(takeCharacter(rest));) text = rest;
  while (!text.empty()) {
    UChar32 last = 0;
    auto end = static_cast<std::int32_t>(text.size());
    // Steps back over one whole character and leaves the place of its first byte in end.
    U8_PREV_OR_FFFD(text.data(), 0, end, last);
    if (!u_isUWhiteSpace(last)) break;
    text = text.substr(0, end);
  }
  return text;
}

bool isBlank(std::string_view text) { return trim(text).empty(); }

std::string upperCase(std::string_view text, const Culture& culture) {
  return changeCase(text, upper, culture);
}

std::string lowerCase(std::string_view text, const Culture& culture) {
  return changeCase(text, lower, culture);
}

std::string capitalized(std::string_view text) {
  if (text.empty()) return {};
  std::string result;
  append(result, upper(takeCharacter(text), invariantCulture));
  return result.append(text);
}

bool equalsIgnoringCase(std::string_view a, std::string_view b) {
  // Compares character by character, not by byte length: "ß" doesn't equal "ss", as it has no
  // single capital here.
  while (!a.empty() && !b.empty())
    if (upper(takeCharacter(a), invariantCulture) != upper(takeCharacter(b), invariantCulture)) return false;
  return a.empty() && b.empty();
}

std::vector<std::string_view> split(std::string_view text, std::string_view separator) {
  // find would return 0 each time and nothing would be removed, so the loop would never end.
  if (separator.empty()) throw ArgumentError("a text can't be split at nothing");
  std::vector<std::string_view> parts;
  for (std::size_t end = 0; (end = text.find(separator)) != std::string_view::npos;) {
    parts.push_back(text.substr(0, end));
    text.remove_prefix(end + separator.size());
  }
  parts.push_back(text);
  return parts;
}

// Replacements aren't searched again: "aaa" with "b" for "aa" becomes "ba". An empty from throws
// in split.
std::string replaceAll(std::string_view text, std::string_view from, std::string_view to) {
  return join(split(text, from), to);
}

}  // namespace engine
