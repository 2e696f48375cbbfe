#pragma once
#include "engine/tasks/Service.h"
#include "framework/Vantor/Analytics/IEvent.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Tessarin {

// Replaces the framework's analytics event with the same name, which has no context.
struct LoadingPerfStatsEventOverrideData {
  static constexpr Aldoran::Vantor::Analytics::EventType type{"aldoran_loading_perf_stats", 2};
  Text context;
  Text step_name;
  float loading_time = 0;  // Seconds.
};
using LoadingPerfStatsEventOverride =
    Aldoran::Vantor::Analytics::BaseEvent<LoadingPerfStatsEventOverrideData>;

// Measures the duration of loading steps in real time, and reports each finished one to analytics.
class LoadingTimeHelper final : public Service {
 public:
  static constexpr const char* kAppBootContext = "app_boot";

  explicit LoadingTimeHelper(std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher)
      : _analyticsDispatcher(std::move(analyticsDispatcher)) {}

  // A step that is running already starts again.
  void BeginStep(const std::string& context, const std::string& stepId);
  // Logs an error when the step isn't running.
  void EndStep(const std::string& context, const std::string& stepId);
  bool IsStepRunning(const std::string& context, const std::string& stepId) const;

  using StartTimes = std::map<std::string, float>;  // By step, in seconds since the start of the program.
  const std::map<std::string, StartTimes>& GetCurrentStepsPerContext() const { return _stepsPerContext; }

 private:
  std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> _analyticsDispatcher;
  std::map<std::string, StartTimes> _stepsPerContext;  // A context without steps is removed.
};

}  // namespace Tessarin
