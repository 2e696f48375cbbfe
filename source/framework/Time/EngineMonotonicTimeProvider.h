#pragma once
#include "engine/core/Guid.h"
#include "engine/tasks/Service.h"
#include "framework/Time/IMonotonicTimeProvider.h"

namespace Aldoran::Time {

// For platforms without a steady clock. It counts from the start of the game, and stops while the game
// sleeps.
class EngineMonotonicTimeProvider final : public Service, public IMonotonicTimeProvider {
 public:
  void Initialize(std::shared_ptr<ILifecycleDispatcher>) override {}
  double GetElapsedTime() const override { return Loop::realTime(); }
  const std::string& GetSessionId() const override { return _sessionId; }

 private:
  std::string _sessionId = "Engine_" + newGuid();
};

}  // namespace Aldoran::Time
