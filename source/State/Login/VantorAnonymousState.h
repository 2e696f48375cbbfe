#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Around all that a new player does without an account. The target AnonymousModeEnd ends it all, and leads to
// consent and login.
class VantorAnonymousState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  Transition GetTransition() override;
};

}  // namespace Tessarin
