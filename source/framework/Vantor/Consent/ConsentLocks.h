#pragma once
#include "framework/NetworkService/Lock.h"

namespace Aldoran::Vantor::Consent {

// The locks of requests for consents. A request for all consents runs alone. Requests for single consents
// wait only for others that concern the same one.
struct ConsentLocks {
  static Network::LockRegistrations ForAll();
  static Network::LockRegistrations For(std::string_view consentId);
};

}  // namespace Aldoran::Vantor::Consent
