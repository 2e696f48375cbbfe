#pragma once
#include "Game/Missions/BossFight/IBossFightTimer.h"
#include "Utilities/Time/TimeController.h"
#include "Utilities/Time/Timer.h"
#include "framework/Names.h"

namespace engine {
class CanvasGroup;
class ClipPlayer;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

struct WarningBackground {
  Ref<SceneObject> Background;  // May be null.
  float TimeRemaining = 0;      // It shows from this many seconds before the end on.
};

struct BossFightTimerWidgetFields {
  Ref<Timer> _timer;               // Defaults to the one on the same object.
  Ref<CanvasGroup> _pointsCanvas;  // May be null.
  float _onPausedAlpha = 0.6f;     // Alpha of that canvas while the timer is paused.
  Ref<Label> _pointsText;          // The bonus for the time that is left.
  Ref<Label> _timerCounterTextStandard, _timerCounterTextWarning;
  Ref<SceneObject> _timerGaugeContainerStandard, _timerGaugeContainerWarning;
  Ref<Picture> _timerGaugeImageStandard, _timerGaugeImageWarning;
  Ref<ClipPlayer> _timerInAnimation, _timerWarningAnimation;  // May be null.
  Ref<SceneObject> _normalBackground;                         // May be null.
  List<WarningBackground> _warningBackgrounds;
};

// Counts a loop of a boss fight down, and shows what the time is still worth. It is visible from Begin() to End(), or
// until the time is over, and stands still while the game is paused.
class BossFightTimerWidget final : public IBossFightTimer, BossFightTimerWidgetFields {
 public:
  Event<> OnTimerExpired;

  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const Timer::VantorTime> vantorTime);

  void Begin(float loopDuration, float pointsPerRemainingSecondAtLoopEnd) override;  // Seconds.
  void Pause() override;
  void Resume() override;
  void End() override;
  void ClearEvents();

  bool IsInitialized() const override { return _timer->IsInitialized(); }
  float GetTimeRemaining() const override { return static_cast<float>(_timer->GetTimeRemaining()); }

 protected:
  void validate() override;
  void onUpdate() override;
  void onDestroyed() override { ClearEvents(); }

 private:
  void StartTimer(double seconds);
  void HandleGameClock(TimeController::State state);
  void ShowTime(double remaining);
  void ShowGauge(bool isWarning) const;
  bool ChooseBackground(double remaining) const;

  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const Timer::VantorTime> _vantorTime;
  double _timeRemainingAtPause = 0, _totalTimerDurationSeconds = 0;
  float _pointsPerRemainingSecondAtLoopEnd = 0;
  bool _isPausedWithGame = false;
};

}  // namespace Tessarin
