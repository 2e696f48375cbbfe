#pragma once
#include <set>

#include "framework/NetworkService/Lock.h"

namespace Aldoran::Network {

// All that one request has to do with locks.
class RequestLocks {
 public:
  void Register(const LockRegistration& registration);    // Adds the flags to those of the same lock.
  void Unregister(const LockRegistration& registration);  // Takes these flags away.
  bool Has(const LockRegistration& registration) const;   // Whether the lock has all of these flags.

  // Whether one of the two has to wait for the other.
  bool ConflictsWith(const RequestLocks& other) const;

 private:
  std::set<Lock> _blockedBy;
  std::set<Lock> _activated;
};

}  // namespace Aldoran::Network
