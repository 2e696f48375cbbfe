#pragma once

namespace Aldoran::Network {

// Something that only some requests may use at the same time, such as the wallet. Locks with the same id are
// the same lock.
struct Lock {
  std::string id;

  friend auto operator<=>(const Lock&, const Lock&) = default;
};

// What a request has to do with a lock.
enum class LockRegistrationFlag : std::uint8_t {
  BlockedBy = 1,  // It waits while another one holds the lock.
  Activate = 2,   // It holds the lock while it runs, together with others that do.
  Exclusive = 3,  // Both: it runs alone among all that name the lock.
};
struct LockRegistration {
  Lock lock;
  LockRegistrationFlag flags = LockRegistrationFlag::Exclusive;
};
using LockRegistrations = std::vector<LockRegistration>;

}  // namespace Aldoran::Network
