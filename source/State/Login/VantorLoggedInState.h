#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Around all that is played with an account, for the rest of the session.
class VantorLoggedInState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  Transition GetTransition() override;
};

}  // namespace Tessarin
