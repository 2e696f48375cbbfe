#pragma once
#include "State/TessarinStateBase.h"
#include "framework/Vantor/Consent/VantorConsent.h"

namespace Tessarin {

// Asks the backend what the player has answered, unless that is known.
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
