/*
 * Turns dotted text into a list of numbers. It gives up at the first part that is no number or is
 * negative, so a half-read version never gets out.
 */
#include "State/Update/AppVersion.h"

#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"

namespace Tessarin {

std::optional<AppVersion> AppVersion::TryParse(std::string_view text) {
  const auto parts = split(text, ".");
  if (parts.size() < 2 || parts.size() > 4) return std::nullopt;
  AppVersion version;
  for (const std::string_view part : parts) {
    const auto number = parseInt(part);
    if (!number || *number < 0) return std::nullopt;
    version._numbers.push_back(*number);
  }
  return version;
}

}  // namespace Tessarin
