#include "State/Update/UpdateDataState.h"

#include "State/Consent/MandatoryConsentState.h"
#include "Utilities/Constants/StoredValues.h"
#include "framework/Vantor/Consent/VantorConsent.h"

namespace Tessarin {

using Constants::ConsentIds::kMandatoryGDPR;

UpdateDataState::UpdateDataState()
    : UpdateDataStateBase({.useContentPatches = true},
                          Transition::InnerEntry<MandatoryConsentState>({kMandatoryGDPR})) {}

// Also checks the consents, because the states that ask for them can't load other content.
bool UpdateDataState::TryReadContent() {
  if (!UpdateDataStateBase::TryReadContent()) return false;
  if (GetServices().vantorConsent->GetConsent(kMandatoryGDPR)) return true;
  logError("the content has no consent '" + std::string(kMandatoryGDPR) + "'");
  return false;
}

}  // namespace Tessarin
