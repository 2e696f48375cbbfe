#include "framework/Vantor/Content/Version.h"

#include "engine/text/Parse.h"

namespace Aldoran::Vantor::Content {

std::optional<Version> Version::TryParse(std::string_view fullId) {
  const auto isUnsafe = [](unsigned char c) { return c < ' ' || c == '/' || c == '\\'; };
  const std::size_t end = fullId.rfind('-');
  if (end == fullId.npos || std::ranges::any_of(fullId, isUnsafe)) return std::nullopt;
  const auto timestamp = parseLong(fullId.substr(end + 1));
  if (!timestamp) return std::nullopt;
  return Version{std::string(fullId.substr(0, end)), *timestamp, std::string(fullId)};
}

}  // namespace Aldoran::Vantor::Content
