/*
 * Makes random identifiers and checks the form of given ones; hasHyphen() sets the same hyphen
 * places for both.
 */
#include "engine/core/Guid.h"

#include <fmt/format.h>

#include "engine/crypto/RandomBytes.h"

namespace engine {

namespace {

constexpr bool hasHyphen(std::size_t position) {
  return position == 8 || position == 13 || position == 18 || position == 23;
}

}  // namespace

std::string newGuid() {
  std::string bytes = randomBytes(16);
  bytes[6] = static_cast<char>((bytes[6] & 0x0f) | 0x40);  // version 4: random
  // Keeps the low six bits and sets the top two to 10, so this byte prints as 80 to bf.
  bytes[8] = static_cast<char>((bytes[8] & 0x3f) | 0x80);

  std::string text;
  for (const char byte : bytes) {
    // The size counts hyphens already written: four bytes give 8 characters, and two more after
    // the hyphen give 13.
    if (hasHyphen(text.size())) text += '-';
    fmt::format_to(std::back_inserter(text), "{:02x}", static_cast<std::uint8_t>(byte));
  }
  return text;
}

bool isGuid(std::string_view text) {
  if (text.size() != 36) return false;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const bool fits = hasHyphen(i) ? text[i] == '-' : std::isxdigit(static_cast<unsigned char>(text[i])) != 0;
    if (!fits) return false;
  }
  return true;
}

}  // namespace engine
