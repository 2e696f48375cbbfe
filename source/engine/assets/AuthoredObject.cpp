#include "engine/assets/AuthoredObject.h"

#include <fmt/ranges.h>

namespace engine {

void AuthoredPlace::fail(const std::string& what, const std::string& writtenIn) const {
  std::string message = object + (what.starts_with('/') || object.empty() ? "" : ": ") + what;
  if (!writtenIn.empty()) message += " in " + writtenIn;
  if (!uses.empty()) message += fmt::format("; the object uses {}", fmt::join(uses, ", "));
  throw FormatError(message);
}

std::string AuthoredComponent::fileOf(std::string_view field) const {
  const auto file = writtenIn.find(field);
  return file == writtenIn.end() ? std::string() : file->second;
}

}  // namespace engine
