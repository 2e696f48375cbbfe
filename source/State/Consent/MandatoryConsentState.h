#pragma once
#include "State/TessarinStateBase.h"
#include "framework/Vantor/Consent/VantorConsent.h"

namespace Tessarin {

// Stops an account here until the backend has its acceptance of a consent.
class MandatoryConsentState final : public TessarinStateBase {
 public:
  struct Parameters {
    Text ConsentId;
  };

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  Task<> AskToStartAgainAsync();

  std::shared_ptr<Aldoran::Vantor::Consent::Consent> _consent;  // Null when the content doesn't define it.
};

}  // namespace Tessarin
