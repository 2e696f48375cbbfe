#pragma once
#include "engine/scene/Component.h"
#include "framework/Vantor/Time/VantorTime.h"

namespace Tessarin {

// Counts down to a moment of the backend's time. Its object is active while the timer is set: Initialize()
// switches it on, the end and ClearTimer() switch it off. While the game is paused the timer stands still, and
// catches up afterwards.
class Timer : public Component {
 public:
  using VantorTime = Aldoran::Vantor::Time::VantorTime;

  Event<> OnTimerExpired;

  void Initialize(std::int64_t unixDeadlineSeconds, Ref<const VantorTime> vantorTime);
  void ForceUpdateTimer();  // reads the time now instead of within the next second
  virtual void StopTimer() { _isTimerRunning = false; }
  virtual void ClearTimer();

  std::int64_t GetUnixDeadlineSeconds() const { return _unixDeadlineSeconds; }
  double GetTimeRemaining() const { return _timeRemaining; }  // seconds, as last read; never negative
  bool IsInitialized() const { return _isInitialized; }
  bool IsTimerRunning() const { return _isTimerRunning; }

 protected:
  void onUpdate() override;
  virtual void EndTimer();
  virtual void UpdateTimer();

  bool MustReadTime();  // once in a frame: counts down to the next update
  void ReadTimeRemaining();

  std::int64_t _ticksUntilNextUpdate = 0;  // as those of a Duration

 private:
  Ref<const VantorTime> _vantorTime;
  std::int64_t _unixDeadlineSeconds = 0;
  double _timeRemaining = 0;
  bool _isInitialized = false;
  bool _isTimerRunning = false;
};

}  // namespace Tessarin
