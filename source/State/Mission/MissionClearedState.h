#pragma once
#include "State/Mission/MissionRun.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// The mission is won. It lasts until the next transition, and reports the victory as it ends.
class MissionClearedState final : public TessarinStateBase {
 public:
  using Parameters = MissionRun;

 protected:
  void OnEnter() override;
  void OnExit() override;
  Transition GetTransition() override;
};

}  // namespace Tessarin
