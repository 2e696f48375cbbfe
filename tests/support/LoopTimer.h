/*
 * Counts down by the loop's frame time instead of real time, so the frames that a test runs decide
 * how fast the fight's time passes.
 */
#pragma once
#include "Game/Missions/BossFight/IBossFightTimer.h"
#include "engine/frame/Loop.h"

namespace Tessarin {

// Replaces the timer of the fight's screen.
class LoopTimer : public IBossFightTimer {
 public:
  void Begin(float loopDuration, float) override { _remaining = loopDuration, _isRunning = true; }
  void Pause() override { _isRunning = false; }
  void Resume() override { _isRunning = true; }
  void End() override { _remaining.reset(); }
  bool IsInitialized() const override { return _remaining.has_value(); }
  float GetTimeRemaining() const override { return _remaining.value_or(0); }

 private:
  void onUpdate() override {
    // Doesn't stop at zero: the timer stays initialized until End() empties it.
    if (_remaining && _isRunning) *_remaining -= Loop::delta();
  }

  std::optional<float> _remaining;
  bool _isRunning = false;
};

}  // namespace Tessarin
