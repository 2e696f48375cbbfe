/*
 * Takes its base from the device's boot clock when counting resumes. Between resumptions, it adds
 * the loop's real time that has passed. A pause freezes the reading in _standsAt until OnUnpause()
 * takes a new base.
 */
#include "framework/Time/NativeMonotonicTimeProvider.h"

#include "engine/device/Clock.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"

namespace Aldoran::Time {

void NativeMonotonicTimeProvider::Initialize(std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher) {
  _lifecycleDispatcher = std::move(lifecycleDispatcher);
  if (_lifecycleDispatcher) {
    _lifecycleDispatcher->Register<IPauseListener>(this,
                                                   LifecyclePriorityWeight::Pause::MonotonicTimeProvider);
    _lifecycleDispatcher->Register<IUnpauseListener>(this,
                                                     LifecyclePriorityWeight::Unpause::MonotonicTimeProvider);
  }
  _sessionId = "Boot_" + Clock::bootSession();
  // _standsAt starts at 0, so the first call takes the first base.
  OnUnpause();
}

void NativeMonotonicTimeProvider::Dispose() {
  if (const auto dispatcher = std::exchange(_lifecycleDispatcher, nullptr)) dispatcher->Unregister(this);
}

double NativeMonotonicTimeProvider::GetElapsedTime() const {
  return _standsAt.value_or(_lastSyncElapsedTime + (Loop::exactRealTime() - _lastSyncRealTime));
}

void NativeMonotonicTimeProvider::OnPause() { _standsAt = GetElapsedTime(); }

void NativeMonotonicTimeProvider::OnUnpause() {
  if (!_standsAt) return;
  // The clock never resumes below the frozen reading: frozen at 100 with the boot clock at 99, it
  // continues from 100.
  _lastSyncElapsedTime = std::max(Clock::sinceBoot().totalSeconds(), *_standsAt);
  _lastSyncRealTime = Loop::exactRealTime();
  _standsAt.reset();
}

}  // namespace Aldoran::Time
