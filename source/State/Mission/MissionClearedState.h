#pragma once
#include "State/Mission/MissionRun.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// The mission was won. This state lasts until the next transition, and reports the victory at its end.
class MissionClearedState final : public TessarinStateBase {
 public:
  using Parameters = MissionRun;

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;
};

}  // namespace Tessarin
