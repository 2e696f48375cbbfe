/*
 * The second version of the consent update: it takes the same body as UpdateConsent, but answers
 * with a PlayerConsentV2.
 */
#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Consents.h"

namespace Aldoran::Vantor::API::ConsentV2 {

struct UpdateConsentV2 {
  static constexpr Endpoint endpoint{Put, "/consentV2/{consentId}"};
  using Success = Models::PlayerConsentV2;
  struct Path {
    Required<Text> consentId;
  } path;
  Shared<Models::ConsentUpdatePayload> body;
};

}  // namespace Aldoran::Vantor::API::ConsentV2
