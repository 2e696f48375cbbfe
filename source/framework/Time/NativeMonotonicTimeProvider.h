#pragma once
#include "engine/tasks/Service.h"
#include "framework/IDisposable.h"
#include "framework/Lifecycle/ILifecycleListener.h"
#include "framework/Time/IMonotonicTimeProvider.h"

namespace Aldoran::Time {

// The device's clock since it was switched on, which keeps counting while the device sleeps. While the game
// runs, it advances with the frames; while the game is paused, it stands still and then catches up.
class NativeMonotonicTimeProvider final : public Service,
                                          public IMonotonicTimeProvider,
                                          public IPauseListener,
                                          public IUnpauseListener,
                                          public IDisposable {
 public:
  void Initialize(std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher) override;
  void Dispose() override;

  double GetElapsedTime() const override;  // 0 before Initialize().
  const std::string& GetSessionId() const override { return _sessionId; }

 private:
  void OnPause() override;
  void OnUnpause() override;

  std::shared_ptr<ILifecycleDispatcher> _lifecycleDispatcher;
  std::string _sessionId;
  std::optional<double> _standsAt = 0;  // Nullopt while the clock runs.
  double _lastSyncElapsedTime = 0;
  double _lastSyncRealTime = 0;  // Loop::exactRealTime() at the last synchronisation.
};

}  // namespace Aldoran::Time
