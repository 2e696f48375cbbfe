#pragma once

namespace Aldoran::Network {

// Something that only some requests may use at the same time, such as the wallet. Locks with the same id are
// the same lock.
struct Lock {
  std::string id;

  friend auto operator<=>(const Lock&, const Lock&) = default;
};

}  // namespace Aldoran::Network
