#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Contains everything that a new player does without an account. The target AnonymousModeEnd ends this mode,
// and leads to the consent and the login.
class VantorAnonymousState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  Transition GetTransition() override;
};

}  // namespace Tessarin
