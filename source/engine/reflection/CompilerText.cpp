/*
 * Cuts the template arguments out of a compiler's function text and keeps the last part of each
 * name.
 */
#include "engine/reflection/CompilerText.h"

namespace reflect {

std::vector<std::string_view> lastNames(std::string_view text) {
  std::vector<std::string_view> names;
  text.remove_prefix(text.find("= <") + 3);
  int depth = 0;  // inside the <> and () of a name such as Pair<int, Text>::key
  std::size_t start = 0;
  for (std::size_t i = 0; depth >= 0 && i < text.size(); i++) {
    char c = text[i];
    if (depth == 0 && (c == ',' || c == '>')) names.push_back(text.substr(start, i - start));
    if (c == '<' || c == '(') depth++;
    if (c == '>' || c == ')') depth--;
    // Moves start past each qualifier or cast, so "&Cost::amount" leaves "amount" and "(Step)7"
    // leaves "7".
    if (depth == 0 && std::string_view(".:&), ").find(c) != std::string_view::npos) start = i + 1;
  }
  return names;
}

}  // namespace reflect
