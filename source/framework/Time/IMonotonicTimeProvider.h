#pragma once
#include "framework/Names.h"

namespace Aldoran::Time {

// A clock that the player can't set. It never goes back while the game runs.
class IMonotonicTimeProvider {
 public:
  virtual ~IMonotonicTimeProvider() = default;
  virtual void Initialize(std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher) = 0;

  virtual double GetElapsedTime() const = 0;  // Seconds.
  // Names the clock's beginning: two readings can be compared when the session was the same.
  virtual const std::string& GetSessionId() const = 0;
};

}  // namespace Aldoran::Time
