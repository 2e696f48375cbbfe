#pragma once
#include "framework/NetworkService/Lock.h"

namespace Aldoran::Vantor::Consent {

// What the requests for consents have to wait for: one for all of them runs alone, and so does one for a
// single consent among those for the same.
struct ConsentLocks {
  static Network::LockRegistrations ForAll();
  static Network::LockRegistrations For(std::string_view consentId);
};

}  // namespace Aldoran::Vantor::Consent
