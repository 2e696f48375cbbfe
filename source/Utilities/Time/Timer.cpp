#include "Utilities/Time/Timer.h"

#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/device/Device.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::Timer, engine::Component>;

namespace Tessarin {

void Timer::Initialize(std::int64_t unixDeadlineSeconds, Ref<const VantorTime> vantorTime) {
  _unixDeadlineSeconds = unixDeadlineSeconds;
  _vantorTime = std::move(vantorTime);
  _isInitialized = true;
  _isTimerRunning = true;
  _lastFrameTime = Loop::exactRealTime();
  object().setActive(true);
  ReadTimeRemaining();
  // The game's own time stands still in the background, the backend's doesn't.
  Device::onPause.remove(this);
  Device::onPause.add(this, [this](bool isPaused) {
    if (!isPaused) _ticksUntilNextUpdate = 0;
  });
}

void Timer::ForceUpdateTimer() {
  _ticksUntilNextUpdate = 0;
  UpdateTimer();
}

void Timer::ClearTimer() {
  _isInitialized = false;
  StopTimer();
  object().setActive(false);
}

void Timer::EndTimer() {
  _isInitialized = false;
  StopTimer();
  object().setActive(false);
  OnTimerExpired();
}

void Timer::onUpdate() {
  if (_isInitialized && _isTimerRunning) UpdateTimer();
}

void Timer::UpdateTimer() {
  if (!MustReadTime()) return;
  ReadTimeRemaining();
  if (_timeRemaining <= 0) EndTimer();
  _ticksUntilNextUpdate += Duration::ticksPerSecond;
}

// Game time would lag behind: a long frame counts as a short one there, and what is hidden has no frames at all.
bool Timer::MustReadTime() {
  if (Loop::delta() > 0) {
    const double now = Loop::exactRealTime();
    _ticksUntilNextUpdate -=
        std::llround((now - _lastFrameTime) * static_cast<double>(Duration::ticksPerSecond));
    _lastFrameTime = now;
  }
  return _ticksUntilNextUpdate <= 0;
}

void Timer::ReadTimeRemaining() {
  if (!_vantorTime) throw StateError("the timer has not been set");
  _timeRemaining =
      VantorTimeExtensions::SecondsUntil(*_vantorTime, static_cast<double>(_unixDeadlineSeconds));
}

}  // namespace Tessarin
