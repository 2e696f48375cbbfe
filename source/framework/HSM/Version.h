/*
 * Holds the version numbers and joins them into the text "3.1.0" at program start.
 */
#pragma once

namespace Aldoran::HSM {

struct Version {
  static constexpr int Major = 3, Minor = 1, Patch = 0;
  static inline const std::string String =
      std::to_string(Major) + '.' + std::to_string(Minor) + '.' + std::to_string(Patch);
};

}  // namespace Aldoran::HSM
