#pragma once
#include "engine/tasks/Service.h"
#include "framework/Vantor/Analytics/IEvent.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Tessarin {

// Replaces the framework's analytics event of this name, which lacks the context.
struct LoadingPerfStatsEventOverrideData {
  static constexpr Aldoran::Vantor::Analytics::EventType type{"aldoran_loading_perf_stats", 2};
  Text context;
  Text step_name;
  float loading_time = 0;  // seconds
};
using LoadingPerfStatsEventOverride =
    Aldoran::Vantor::Analytics::BaseEvent<LoadingPerfStatsEventOverrideData>;

// Measures how long the steps of loading take, in real time, and tells analytics of each one that ends.
class LoadingTimeHelper final : public Service {
 public:
  static constexpr const char* kAppBootContext = "app_boot";

  explicit LoadingTimeHelper(std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher)
      : _analyticsDispatcher(std::move(analyticsDispatcher)) {}

  void BeginStep(const std::string& context, const std::string& stepId);  // A running step starts anew.
  // Logs an error unless it runs.
  void EndStep(const std::string& context, const std::string& stepId);
  bool IsStepRunning(const std::string& context, const std::string& stepId) const;

  using StartTimes = std::map<std::string, float>;  // by step, in seconds since the start of the program
  const std::map<std::string, StartTimes>& GetCurrentStepsPerContext() const { return _stepsPerContext; }

 private:
  std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> _analyticsDispatcher;
  std::map<std::string, StartTimes> _stepsPerContext;  // A context without steps is removed.
};

}  // namespace Tessarin
