#pragma once
#include "State/TessarinStateBase.h"
#include "framework/Vantor/Consent/VantorConsent.h"

namespace Tessarin {

// Fetches the player's answers from the backend, unless they are known already.
class FetchConsentState final : public TessarinStateBase {
 public:
  struct Parameters {
    std::shared_ptr<Aldoran::Vantor::Consent::Consent> Consent;
  };

 protected:
  void OnEnter() override;
  Transition GetTransition() override;

 private:
  Task<bool> FetchConsentAsync();

  std::shared_ptr<Aldoran::Vantor::Consent::Consent> _consent;
  bool _isConsentFetched = false;
};

}  // namespace Tessarin
