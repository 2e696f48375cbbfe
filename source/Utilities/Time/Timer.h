#pragma once
#include "engine/scene/Component.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Tessarin {

// Counts down to a moment of the backend's time. Its object is active while the timer is set: Initialize()
// switches it on, and it is switched off at the end and by ClearTimer(). While the game is paused the timer
// stops, and catches up afterwards.
class Timer : public Component {
 public:
  using VantorTime = Aldoran::Vantor::Time::VantorTime;

  Event<> OnTimerExpired;

  void Initialize(std::int64_t unixDeadlineSeconds, Ref<const VantorTime> vantorTime);
  void ForceUpdateTimer();  // Reads the time now instead of within the next second.
  virtual void StopTimer() { _isTimerRunning = false; }
  virtual void ClearTimer();

  std::int64_t GetUnixDeadlineSeconds() const { return _unixDeadlineSeconds; }
  double GetTimeRemaining() const { return _timeRemaining; }  // Seconds at the last reading; never negative.
  bool IsInitialized() const { return _isInitialized; }
  bool IsTimerRunning() const { return _isTimerRunning; }

 protected:
  void onUpdate() override;
  virtual void EndTimer();
  virtual void UpdateTimer();

  bool MustReadTime();  // Counts down to the next reading. Call it once in each frame.
  void ReadTimeRemaining();

  std::int64_t _ticksUntilNextUpdate = 0;  // The same ticks as in Duration.

 private:
  Ref<const VantorTime> _vantorTime;
  std::int64_t _unixDeadlineSeconds = 0;
  double _timeRemaining = 0;
  double _lastFrameTime = 0;  // When it last counted down, in the loop's real time.
  bool _isInitialized = false;
  bool _isTimerRunning = false;
};

}  // namespace Tessarin
