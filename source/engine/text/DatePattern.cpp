/*
 * Cuts a date's pattern from left to right into literal texts and runs of one repeated letter, as
 * views into the pattern, whose characters must therefore outlive the tokens.
 */
#include "engine/text/DatePattern.h"

namespace engine {

std::vector<DateToken> readDatePattern(std::string_view pattern) {
  std::vector<DateToken> tokens;
  while (!pattern.empty()) {
    const char c = pattern.front();
    std::size_t length = 0;
    if (c == '\'' || c == '"') {
      length = pattern.find(c, 1);
      if (length == std::string_view::npos) throw FormatError("a quote stays open in a date's pattern");
      tokens.push_back({0, 1, pattern.substr(1, length - 1)});
      // The closing quote goes too: for 'at' the find gives 3, the text has two characters and
      // four are removed.
      ++length;
    } else if (c == '\\') {
      if (pattern.size() == 1) throw FormatError("a date's pattern ends with a backslash");
      length = 2;
      tokens.push_back({0, 1, pattern.substr(1, 1)});
    } else {
      length = std::min(pattern.find_first_not_of(c), pattern.size());
      // "%d" is the day: a single letter alone would be one of the short forms.
      if (c != '%') tokens.push_back({c, static_cast<int>(length), pattern.substr(0, length)});
    }
    pattern.remove_prefix(length);
  }
  return tokens;
}

}  // namespace engine
