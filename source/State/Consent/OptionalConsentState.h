#pragma once
#include "State/Consent/FetchConsentState.h"
#include "State/Consent/WaitForConsentState.h"

namespace Tessarin {

// Puts a consent to the player, whatever he has answered before, and goes on to the next state when he has accepted.
// Entered with the consent's id. One that the content doesn't define is passed over.
template <class NextState>
class OptionalConsentState final : public ConsentStateBase {
 protected:
  Transition GetTransition() override {
    if (!_consent || IsInInnerState<ConsentCompletedState>()) return Transition::Sibling<NextState>();
    return Transition::InnerEntry<FetchConsentState>(_consent);
  }
};

}  // namespace Tessarin
