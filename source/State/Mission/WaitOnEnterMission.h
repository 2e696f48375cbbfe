#pragma once
#include "State/Mission/MissionRun.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Opens the curtain, and holds the fight back for the moment that the player needs to look around.
class WaitOnEnterMission final : public TessarinStateBase {
 public:
  using Parameters = MissionRun;

 protected:
  void OnEnter() override;
  void OnExit() override;
  void Update(float deltaTime) override;
  Transition GetTransition() override;

 private:
  double _enterRoomTimeSnapshot = 0;  // Seconds of real time.
  bool _isWaitCompleted = false;
};

}  // namespace Tessarin
