/*
 * Checks bytes for valid UTF-8 and mends them by a detour through UTF-16, whose decoder puts
 * U+FFFD for what it can't read.
 */
#include "engine/text/Utf8.h"

#include <unicode/utf8.h>

#include "engine/text/Unicode.h"

namespace engine {

bool isUtf8(std::string_view bytes) {
  UChar32 character = 0;
  // U8_NEXT gives a negative character for a broken sequence, which ends the loop; empty input
  // counts as valid.
  for (std::size_t at = 0; at < bytes.size() && character >= 0;)
    U8_NEXT(bytes.data(), at, bytes.size(), character);  // NOLINT(bugprone-inc-dec-in-conditions)
  return character >= 0;
}

std::string mendedUtf8(std::string_view bytes) {
  return isUtf8(bytes) ? std::string(bytes) : toUtf8(toUtf16(bytes));
}

}  // namespace engine
