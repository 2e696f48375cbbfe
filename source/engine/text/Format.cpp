/*
 * Copies a pattern to the output and puts a value in place of each pair of braces. Place::read
 * takes the content of the braces apart, then write lets the value append itself and pads what it
 * appended. A malformed pattern throws halfway, and the text built so far is lost with it.
 */
#include "engine/text/Format.h"

#include <charconv>

#include "engine/text/Unicode.h"

namespace engine {

namespace {

// Limits the padding that a pattern can demand; a larger width makes the place malformed.
constexpr int widest = 1'000'000;

void skipBlanks(std::string_view& text) {
  text.remove_prefix(std::min(text.find_first_not_of(' '), text.size()));
}

// Removes a number and the blanks behind it from the front of the text.
template <class Number>
bool takeNumber(std::string_view& text, Number& number) {
  const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
  text.remove_prefix(static_cast<std::size_t>(end - text.begin()));
  skipBlanks(text);
  return error == std::errc();
}

// The content of a pair of braces such as {1,-11:n0}: the value's number, the least width, the form.
struct Place {
  std::size_t index = 0;
  int width = 0;
  std::string_view form;

  static std::optional<Place> read(std::string_view text) {
    Place place;
    // The caller cuts at the first '}', so a '{' in between means that an earlier brace was never
    // closed. from_chars skips no blanks, which is why "{ 0}" is refused while "{0 }" is fine.
    if (text.find('{') != std::string_view::npos || !takeNumber(text, place.index)) return {};
    if (text.starts_with(',')) {
      text.remove_prefix(1);
      skipBlanks(text);
      if (!takeNumber(text, place.width) || place.width < -widest || place.width > widest) return {};
    }
    if (text.starts_with(':'))
      place.form = text.substr(1);
    else if (!text.empty())
      return {};
    return place;
  }
};

void write(std::string& out, const FormatArgument& value, const Place& place, const Culture& culture) {
  const std::size_t begin = out.size();
  value.write(out, place.form, culture);
  if (place.width == 0) return;
  const std::size_t length = utf16Length(std::string_view(out).substr(begin));
  const auto width = static_cast<std::size_t>(std::abs(place.width));
  // A text of length 5 gets six blanks behind it for -11, and for 11 the same six at begin, behind
  // all that was written earlier. A longer text is never cut.
  if (length < width) out.insert(place.width < 0 ? out.size() : begin, width - length, ' ');
}

}  // namespace

std::string formatAll(const Culture& culture, std::string_view pattern, FormatArguments arguments) {
  std::string out;
  const auto refuse = [pattern](std::string_view why) {
    throw FormatError(std::string(why) + " in the format \"" + std::string(pattern) + '"');
  };
  for (std::string_view rest = pattern; !rest.empty();) {
    const std::size_t brace = std::min(rest.find_first_of("{}"), rest.size());
    out += rest.substr(0, brace);
    rest.remove_prefix(brace);
    if (rest.empty()) break;
    // Pairs must be tested before places: "{{{0}}}" gives '{', then the place {0}, then '}'.
    if (rest.starts_with("{{") || rest.starts_with("}}")) {
      out += rest.front();
      rest.remove_prefix(2);
      continue;
    }
    const std::size_t end = rest.find('}');
    // The end is 0 when rest starts with a lone '}', and npos when a '{' is never closed.
    if (end == 0 || end == std::string_view::npos) refuse("a single brace");
    const std::optional<Place> place = Place::read(rest.substr(1, end - 1));
    if (!place) refuse("a malformed place");
    if (place->index >= arguments.size()) refuse("a place without a value");
    write(out, arguments[place->index], *place, culture);
    rest.remove_prefix(end + 1);
  }
  return out;
}

std::optional<std::string> tryFormat(const Culture& culture, std::string_view pattern,
                                     FormatArguments arguments) {
  try {
    return formatAll(culture, pattern, arguments);
  } catch (const FormatError&) { return {}; }
}

std::string formatValue(const FormatArgument& value, std::string_view form, const Culture& culture) {
  std::string out;
  value.write(out, form, culture);
  return out;
}

}  // namespace engine
