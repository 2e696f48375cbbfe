#pragma once
#include <set>

#include "framework/NetworkService/Lock.h"

namespace Aldoran::Network {

// The locks of one request, and how it uses them.
class RequestLocks {
 public:
  void Register(const LockRegistration& registration);  // Adds the flags to those that the lock has already.
  void Unregister(const LockRegistration& registration);  // Removes these flags from the lock.
  bool Has(const LockRegistration& registration) const;   // Whether the lock has all of these flags.

  // Whether one of the two requests has to wait for the other.
  bool ConflictsWith(const RequestLocks& other) const;

 private:
  std::set<Lock> _blockedBy;
  std::set<Lock> _activated;
};

}  // namespace Aldoran::Network
