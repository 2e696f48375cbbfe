#pragma once

namespace Tessarin {

// Where the sprites of crates come from.
class ICrateDatabase {
 public:
  virtual ~ICrateDatabase() = default;
  virtual Text GetIconSpriteName(const Text& crateType) const = 0;  // absent when there is no such crate
};

}  // namespace Tessarin
