#pragma once

namespace Tessarin {

// What the game asks about the player's way through the tutorial. Whoever is given none acts as if the player had
// nothing left to learn.
class IFTUEController {
 public:
  virtual ~IFTUEController() = default;
  virtual bool IsLastMainFTUESequenceCompleted() const = 0;
  virtual bool IsSquadMissionLockSequenceCompleted() const = 0;
  virtual bool IsWaveEventLockSequenceCompleted() const = 0;
  // Whether a sequence is guiding the player right now.
  virtual bool IsAnyFTUEFlowSequencePlaying() const = 0;
};

}  // namespace Tessarin
