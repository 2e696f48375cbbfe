#pragma once
#include "State/Consent/ConsentScreen.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Asks for the mandatory consent before the first login, when the player has finished the tutorial mission
// without an account. It also ends the anonymous mode. The answer stays on the device until
// MandatoryConsentState sends it to the backend. At the start of a session, which is always anonymous, this
// state asks nothing.
class LocalConsentState final : public TessarinStateBase {
 public:
  static bool IsAcceptedOnDevice();  // True for any accepted version, whichever account has accepted it.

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
