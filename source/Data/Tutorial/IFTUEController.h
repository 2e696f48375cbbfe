#pragma once

namespace Tessarin {

// The player's progress in the tutorial, for the rest of the game. Where this is null, the game behaves as if
// the tutorial were completed.
class IFTUEController {
 public:
  virtual ~IFTUEController() = default;
  virtual bool IsLastMainFTUESequenceCompleted() const = 0;
  virtual bool IsSquadMissionLockSequenceCompleted() const = 0;
  virtual bool IsWaveEventLockSequenceCompleted() const = 0;
  // Whether a sequence is guiding the player now.
  virtual bool IsAnyFTUEFlowSequencePlaying() const = 0;
};

}  // namespace Tessarin
