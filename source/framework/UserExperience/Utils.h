#pragma once

namespace Aldoran::UserExperience::Utils {

// Joins texts with the separator behind each, including the last one: "a, b, ". For descriptions of
// statements.
template <class Texts>
std::string CombineAsString(const Texts& texts, std::string_view separator) {
  std::string combined;
  for (const std::string_view text : texts) combined.append(text).append(separator);
  return combined;
}

}  // namespace Aldoran::UserExperience::Utils
