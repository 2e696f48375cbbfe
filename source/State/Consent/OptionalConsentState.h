#pragma once
#include "State/Consent/FetchConsentState.h"
#include "State/Consent/WaitForConsentState.h"

namespace Tessarin {

// Asks for a consent, whatever the player has answered before, and continues with the next state when he has
// accepted. A consent that the content doesn't define is skipped.
template <class NextState>
class OptionalConsentState final : public TessarinStateBase {
 public:
  struct Parameters {
    Text ConsentId;
  };

 protected:
  void OnEnter() override {
    if (const auto& consents = GetServices().vantorConsent; consents->IsValid())
      _consent = consents->GetConsent(GetParameters<Parameters>().ConsentId);
  }
  Transition GetTransition() override {
    if (!_consent || IsInInnerState<ConsentCompletedState>()) return Transition::Sibling<NextState>();
    return Transition::InnerEntry<FetchConsentState>({_consent});
  }

 private:
  std::shared_ptr<Aldoran::Vantor::Consent::Consent> _consent;
};

}  // namespace Tessarin
