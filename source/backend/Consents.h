#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/Consent.h"
#include "framework/Vantor/API/Models/Definitions.h"

namespace backend {

// The players' answers to the consents that the content document "consent" defines.
class Consents {
 public:
  explicit Consents(Backend& backend);

 private:
  struct Answer {
    bool isGiven = false;
    std::int64_t date = -1;  // Unix seconds; -1 when the player has never answered.
  };

  Models::PlayerConsentList findAll(const API::Consent::FindAllConsent& asked, Call& call);
  Models::PlayerConsent findOne(const API::Consent::FindOneConsent& asked, Call& call);
  Models::PlayerConsent update(const API::Consent::UpdateConsent& asked, Call& call);
  Models::ConsentUpdateMultiplePayloadResponse updateSeveral(const API::Consent::UpdateMultipleConsent& asked,
                                                             Call& call);

  Models::ConsentDefinition definitionOf(const Text& id) const;
  Models::PlayerConsent describe(const Models::ConsentDefinition& consent, Call& call);
  Models::PlayerConsent set(const Text& id, bool isGiven, Call& call);

  const Documents& documents_;
  Map<Map<Answer>> answers_;  // By user id, then by consent id.
};

}  // namespace backend
