/*
 * Builds the lock lists that order consent requests: ForAll holds exclusively what blocks For, and
 * For activates what blocks ForAll.
 */
#include "framework/Vantor/Consent/ConsentLocks.h"

namespace Aldoran::Vantor::Consent {

using enum Network::LockRegistrationFlag;

static const std::string any = "VantorConsent.ConsentLocks.AnyConsentOverridesLock";
static const std::string single = "VantorConsent.ConsentLocks.SpecificConsentLocks";
// Must stay below single, because statics in one file are initialized from top to bottom.
static const std::string singles = single + ".GlobalConsentOverrideLock";

Network::LockRegistrations ConsentLocks::ForAll() { return {{{any}, Exclusive}, {{singles}, BlockedBy}}; }

Network::LockRegistrations ConsentLocks::For(std::string_view consentId) {
  return {{{singles}, Activate},
          {{any}, BlockedBy},
          {{single + ".ConsentOverride." + std::string(consentId)}, Exclusive}};
}

}  // namespace Aldoran::Vantor::Consent
