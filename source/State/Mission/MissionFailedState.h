#pragma once
#include "State/Mission/MissionRun.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// The mission is lost or was given up, which is reported at once. It lasts until the next transition.
class MissionFailedState final : public TessarinStateBase {
 public:
  using Parameters = MissionRun;

 protected:
  void OnEnter() override;
  Transition GetTransition() override;
};

}  // namespace Tessarin
