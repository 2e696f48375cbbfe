#pragma once
#include "State/Consent/ConsentStateBase.h"

namespace Tessarin {

// Lets an account pass only when the backend has its acceptance of a consent. Entered with the consent's id.
class MandatoryConsentState final : public ConsentStateBase {
 protected:
  void OnEnter(const Args& args) override;
  void OnExit() override;
  Transition GetTransition() override;

 private:
  Task<> AskToStartAgainAsync();
};

}  // namespace Tessarin
