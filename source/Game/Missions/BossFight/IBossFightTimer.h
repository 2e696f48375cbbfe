#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

// The countdown for a loop of a boss fight. The BossFightController controls it.
class IBossFightTimer : public Component {
 public:
  virtual void Begin(float loopDuration, float pointsPerRemainingSecondAtLoopEnd) = 0;
  virtual void Pause() = 0;  // Keeps the remaining time.
  virtual void Resume() = 0;
  virtual void End() = 0;

  virtual bool IsInitialized() const = 0;      // Returns true between Begin() and End().
  virtual float GetTimeRemaining() const = 0;  // Returns seconds, or 0 without a countdown.
};

}  // namespace Tessarin
