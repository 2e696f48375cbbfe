#pragma once
#include "State/Mission/MissionRun.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

// Shows the room, and delays the fight for a moment, so that the player can look around.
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
