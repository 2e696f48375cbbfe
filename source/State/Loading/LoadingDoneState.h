#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Closes the boot screen. The game begins inside this state.
class LoadingDoneState final : public TessarinStateBase {
 protected:
  void OnEnter() override;
  Transition GetTransition() override;
};

}  // namespace Tessarin
