#pragma once
#include "State/Consent/ConsentScreen.h"
#include "State/TessarinStateBase.h"
#include "framework/Vantor/Consent/VantorConsent.h"

namespace Tessarin {

// Asks the player to accept, and sends his answer to the backend. For the mandatory consent, an acceptance on
// this device is enough (LocalConsentState), and no screen is shown.
class WaitForConsentState final : public TessarinStateBase {
 public:
  struct Parameters {
    std::shared_ptr<Aldoran::Vantor::Consent::Consent> Consent;
  };

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  void HandleContinueRequested();
  void SendFTUEAnalyticStatementForGDPR();
  Task<bool> SetConsentAsync();

  std::shared_ptr<Aldoran::Vantor::Consent::Consent> _consent;
  ConsentScreen _screen;
  bool _isConsentCompleted = false;
};

// Its presence on the stack shows that the backend has just stored the acceptance.
class ConsentCompletedState final : public TessarinStateBase {};

}  // namespace Tessarin
