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
  float TimeRemaining = 0;      // Shown from this many seconds before the end.
};

struct BossFightTimerWidgetFields {
  Ref<Timer> _timer;               // If null, the timer on the same object is used.
  Ref<CanvasGroup> _pointsCanvas;  // May be null.
  float _onPausedAlpha = 0.6f;     // Alpha of that canvas while the timer is paused.
  Ref<Label> _pointsText;          // The bonus for the remaining time.
  Ref<Label> _timerCounterTextStandard, _timerCounterTextWarning;
  Ref<SceneObject> _timerGaugeContainerStandard, _timerGaugeContainerWarning;
  Ref<Picture> _timerGaugeImageStandard, _timerGaugeImageWarning;
  Ref<ClipPlayer> _timerInAnimation, _timerWarningAnimation;  // May be null.
  Ref<SceneObject> _normalBackground;                         // May be null.
  List<WarningBackground> _warningBackgrounds;
};

// The countdown for a loop of a boss fight, with the points that the remaining time is worth. It is visible
// from Begin() until End() or until the time is over, and stops while the game is paused.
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
  float GetTimeRemaining() const override {
    return IsInitialized() ? static_cast<float>(_timer->GetTimeRemaining()) : 0;
  }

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
