/*
 * Describes the requests that read and update consents, one at a time or several together. Reading
 * and updating share their paths and differ in the method, Get or Put.
 */
#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Consents.h"

// The player's consents.
namespace Aldoran::Vantor::API::Consent {

struct FindAllConsent {
  static constexpr Endpoint endpoint{Get, "/consent"};
  using Success = Models::PlayerConsentList;
  struct Query {
    // Three states: unset, false and true. Unset leaves the choice to the backend.
    std::optional<bool> onlyAttentionNeeded;
  } query;
};

struct FindOneConsent {
  static constexpr Endpoint endpoint{Get, "/consent/{consentId}"};
  using Success = Models::PlayerConsent;
  struct Path {
    Required<Text> consentId;
  } path;
};

struct UpdateConsent {
  static constexpr Endpoint endpoint{Put, "/consent/{consentId}"};
  using Success = Models::PlayerConsent;
  struct Path {
    Required<Text> consentId;
  } path;
  Shared<Models::ConsentUpdatePayload> body;
};

// Without an id in the path, the body has to name the consents.
struct UpdateMultipleConsent {
  static constexpr Endpoint endpoint{Put, "/consent"};
  using Success = Models::ConsentUpdateMultiplePayloadResponse;
  Shared<Models::ConsentUpdateMultiplePayload> body;
};

}  // namespace Aldoran::Vantor::API::Consent
