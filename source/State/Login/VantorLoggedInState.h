#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Contains everything that is played with an account, until the end of the session.
class VantorLoggedInState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  Transition GetTransition() override;
};

}  // namespace Tessarin
