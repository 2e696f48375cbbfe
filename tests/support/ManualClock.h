#pragma once
#include "engine/tasks/Service.h"
#include "framework/Time/IMonotonicTimeProvider.h"

namespace engine {

// A steady clock that advances only when the test changes it.
struct ManualClock final : Service, Aldoran::Time::IMonotonicTimeProvider {
  void Initialize(std::shared_ptr<Aldoran::ILifecycleDispatcher>) override {}
  double GetElapsedTime() const override { return seconds; }
  const std::string& GetSessionId() const override { return session; }

  double seconds = 500;
  std::string session;
};

}  // namespace engine
