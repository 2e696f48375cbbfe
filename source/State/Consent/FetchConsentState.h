#pragma once
#include "State/Consent/ConsentStateBase.h"

namespace Tessarin {

// Asks the backend what the player has answered, unless that is known.
class FetchConsentState final : public ConsentStateBase {
 protected:
  void OnEnter(const Args& args) override;
  Transition GetTransition() override;

 private:
  Task<bool> FetchConsentAsync();

  bool _isConsentFetched = false;
};

}  // namespace Tessarin
