/*
 * Converts a sign-in token to text and back, in the form "google:anna:1700000000".
 */
#include "backend/SocialToken.h"

#include <fmt/format.h>

#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"

namespace backend {

std::string SocialToken::toText() const {
  return fmt::format("{}:{}:{}", provider, person, static_cast<std::int64_t>(end.toUnixSeconds()));
}

std::optional<SocialToken> SocialToken::parse(std::string_view text) {
  const auto parts = split(text, ":");
  // There must be exactly three parts, so a person's name with a colon in it can't be read back.
  const auto end = parts.size() == 3 ? parseLong(parts[2]) : std::nullopt;
  constexpr std::int64_t latest = 253'402'300'799;  // The end of year 9999, in Unix time.
  // The range is checked before the number is converted to a date.
  if (!end || *end < 0 || *end > latest) return std::nullopt;
  return SocialToken{std::string(parts[0]), std::string(parts[1]),
                     DateTime::fromUnixSeconds(static_cast<double>(*end))};
}

}  // namespace backend
