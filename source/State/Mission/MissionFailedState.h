#pragma once
#include "State/Mission/MissionRun.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// The mission was lost or abandoned, which is reported at once. This state lasts until the next transition.
class MissionFailedState final : public TessarinStateBase {
 public:
  using Parameters = MissionRun;

 protected:
  void OnEnter() override;
  Transition GetTransition() override;
};

}  // namespace Tessarin
