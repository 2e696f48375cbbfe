#pragma once

namespace Aldoran::Network {

// Something that only certain requests may use at the same time, such as the wallet. Locks with the same id
// are the same lock.
struct Lock {
  std::string id;

  friend auto operator<=>(const Lock&, const Lock&) = default;
};

// How a request uses a lock.
enum class LockRegistrationFlag : std::uint8_t {
  BlockedBy = 1,  // The request waits while another one holds the lock.
  Activate = 2,   // The request holds the lock while it runs. Several requests may do so.
  Exclusive = 3,  // Both: no other request that names the lock runs at the same time.
};
struct LockRegistration {
  Lock lock;
  LockRegistrationFlag flags = LockRegistrationFlag::Exclusive;
};
using LockRegistrations = std::vector<LockRegistration>;

}  // namespace Aldoran::Network
