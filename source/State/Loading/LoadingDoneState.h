#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Takes the boot screen away and lets the game begin inside it.
class LoadingDoneState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  Transition GetTransition() override;
};

}  // namespace Tessarin
