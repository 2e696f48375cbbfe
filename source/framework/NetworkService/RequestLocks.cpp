#include "framework/NetworkService/RequestLocks.h"

namespace Aldoran::Network {

namespace {

bool Includes(LockRegistrationFlag flags, LockRegistrationFlag flag) {
  return (static_cast<int>(flags) & static_cast<int>(flag)) != 0;
}

bool Intersect(const std::set<Lock>& some, const std::set<Lock>& others) {
  return std::ranges::any_of(some, [&](const Lock& lock) { return others.contains(lock); });
}

}  // namespace

void RequestLocks::Register(const LockRegistration& registration) {
  const auto& [lock, flags] = registration;
  if (Includes(flags, LockRegistrationFlag::BlockedBy)) _blockedBy.insert(lock);
  if (Includes(flags, LockRegistrationFlag::Activate)) _activated.insert(lock);
}

void RequestLocks::Unregister(const LockRegistration& registration) {
  const auto& [lock, flags] = registration;
  if (Includes(flags, LockRegistrationFlag::BlockedBy)) _blockedBy.erase(lock);
  if (Includes(flags, LockRegistrationFlag::Activate)) _activated.erase(lock);
}

bool RequestLocks::Has(const LockRegistration& registration) const {
  const auto& [lock, flags] = registration;
  return (!Includes(flags, LockRegistrationFlag::BlockedBy) || _blockedBy.contains(lock)) &&
         (!Includes(flags, LockRegistrationFlag::Activate) || _activated.contains(lock));
}

bool RequestLocks::ConflictsWith(const RequestLocks& other) const {
  return Intersect(_blockedBy, other._activated) || Intersect(_activated, other._blockedBy);
}

}  // namespace Aldoran::Network
