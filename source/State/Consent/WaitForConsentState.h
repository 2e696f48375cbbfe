#pragma once
#include "State/Consent/ConsentScreen.h"
#include "State/Consent/ConsentStateBase.h"

namespace Tessarin {

// Asks the player to accept, and tells the backend. For the mandatory consent an acceptance on this device counts
// (LocalConsentState): then there is no screen.
class WaitForConsentState final : public ConsentStateBase {
 protected:
  void OnEnter(const Args& args) override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  void HandleContinueRequested();
  void SendFTUEAnalyticStatementForGDPR();
  Task<bool> SetConsentAsync();

  ConsentScreen _screen;
  bool _isConsentCompleted = false;
};

// On the stack when the backend has just taken the acceptance.
class ConsentCompletedState final : public TessarinStateBase {};

}  // namespace Tessarin
