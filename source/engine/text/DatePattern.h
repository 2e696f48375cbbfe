#pragma once

namespace engine {

// A pattern such as "yyyy-MM-dd 'at' HH\:mm", taken apart. For the inside of engine/text.
struct DateToken {
  char letter = 0;  // 0 for text in quotes or behind a backslash
  int count = 1;    // How often the letter stands there.
  std::string_view text;
};

std::vector<DateToken> readDatePattern(std::string_view pattern);

}  // namespace engine
