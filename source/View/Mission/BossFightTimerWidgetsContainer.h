#pragma once
#include "Utilities/Time/Timer.h"
#include "framework/Names.h"

namespace Tessarin {

class BossFightTimerWidget;
class GameObjectPoolerComponent;

struct BossFightTimerWidgetsContainerFields {
  Ref<GameObjectPoolerComponent> _timersPooler;
  Ref<SceneObject> _timersParent;
};

// Uses a new timer for each loop of a boss fight, so that the last one can still play its closing animation.
// The BossFightView has a single timer and doesn't use this class.
class BossFightTimerWidgetsContainer final : public Component, BossFightTimerWidgetsContainerFields {
 public:
  Event<> OnTimerExpired;

  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const Timer::VantorTime> vantorTime);
  void Begin(float loopDuration, float pointsPerRemainingSecondAtLoopEnd);  // Ends the timer before it.
  void Pause();
  void Resume();
  void End();

  bool HasActiveTimer() const { return static_cast<bool>(_activeBossFightTimerWidget); }
  float GetTimeRemaining() const;  // Returns seconds, or 0 without a timer.

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const Timer::VantorTime> _vantorTime;
  Ref<BossFightTimerWidget> _activeBossFightTimerWidget;
};

}  // namespace Tessarin
