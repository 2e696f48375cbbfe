#pragma once
#include "State/Mission/ResultsStateBase.h"

namespace Tessarin {

// What the player has got for a mission that he has skipped, shown as if he had won it.
class SkipMissionState final : public ResultsStateBase {
 protected:
  void OnEnter() override;
  void OnExit() override;
};

}  // namespace Tessarin
