#pragma once
#include "framework/Names.h"

namespace Aldoran::Time {

// A clock that the player can't set. It never goes back while the game runs.
class IMonotonicTimeProvider {
 public:
  virtual ~IMonotonicTimeProvider() = default;
  virtual void Initialize(std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher) = 0;

  virtual double GetElapsedTime() const = 0;  // Seconds.
  // Identifies the clock's start. Two readings can be compared only when they have the same session.
  virtual const std::string& GetSessionId() const = 0;
};

}  // namespace Aldoran::Time
