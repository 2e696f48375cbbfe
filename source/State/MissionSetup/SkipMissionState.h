#pragma once
#include "State/Mission/ResultsStateBase.h"

namespace Tessarin {

// Shows the rewards of a skipped mission as if the player had won it.
class SkipMissionState final : public ResultsStateBase {
 protected:
  void OnEnter() override;
  void OnExit() override;
};

}  // namespace Tessarin
