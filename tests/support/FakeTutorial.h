#pragma once
#include "Data/Tutorial/IFTUEController.h"

namespace Tessarin {

// A tutorial that is completed, unless a test changes that.
struct FakeTutorial final : Service, IFTUEController {
  bool isFinished = true;
  bool knowsSquadMissions = true;
  bool knowsWaveEvents = true;
  bool isPlaying = false;

  bool IsLastMainFTUESequenceCompleted() const override { return isFinished; }
  bool IsSquadMissionLockSequenceCompleted() const override { return knowsSquadMissions; }
  bool IsWaveEventLockSequenceCompleted() const override { return knowsWaveEvents; }
  bool IsAnyFTUEFlowSequencePlaying() const override { return isPlaying; }
};

}  // namespace Tessarin
