#pragma once
#include <set>

#include "framework/NetworkService/Lock.h"

namespace Aldoran::Network {

// All that one request has to do with locks.
class RequestLocks {
 public:
  void Register(const LockRegistration& registration);    // adds its flags to those that are there
  void Unregister(const LockRegistration& registration);  // takes them away
  bool Has(const LockRegistration& registration) const;   // with all of its flags

  // Whether one of the two has to wait for the other.
  bool ConflictsWith(const RequestLocks& other) const;

 private:
  std::set<Lock> _blockedBy;
  std::set<Lock> _activated;
};

}  // namespace Aldoran::Network
