#pragma once
#include "State/Consent/ConsentScreen.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Asks for the mandatory consent before the first login, when the tutorial mission has been played without an
// account, and ends the anonymous mode. The answer stays on the device until MandatoryConsentState tells the
// backend. At the start of a session, which is always anonymous, the player passes unasked.
class LocalConsentState final : public TessarinStateBase {
 public:
  static bool IsAcceptedOnDevice();  // True for any accepted version, by any account.

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  void HandleContinueRequested();

  ConsentScreen _screen;
  bool _shouldContinue = false;
};

}  // namespace Tessarin
