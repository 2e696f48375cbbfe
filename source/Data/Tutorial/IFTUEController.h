#pragma once

namespace Tessarin {

// What others may ask about the player's way through the tutorial.
class IFTUEController {
 public:
  virtual ~IFTUEController() = default;
  virtual bool IsLastMainFTUESequenceCompleted() const = 0;
  virtual bool IsSquadMissionLockSequenceCompleted() const = 0;
};

}  // namespace Tessarin
