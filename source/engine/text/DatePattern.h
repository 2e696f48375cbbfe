#pragma once

namespace engine {

// A part of a pattern such as "yyyy-MM-dd 'at' HH\:mm". Only for engine/text.
struct DateToken {
  char letter = 0;  // 0 for text in quotes or behind a backslash.
  int count = 1;    // How often the letter is repeated.
  std::string_view text;
};

std::vector<DateToken> readDatePattern(std::string_view pattern);

}  // namespace engine
