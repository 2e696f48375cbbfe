/*
 * Keeps a start time for each running step of a context. EndStep() takes it out again, and turns
 * the time since then into a log line and an analytics event. Ending a step twice, or one that was
 * not begun, gives an error in the log and no event.
 */
#include "State/Loading/LoadingTimeHelper.h"

#include "Utilities/Logging/Loggers.h"
#include "engine/text/Format.h"
#include "framework/Analytics/IAnalyticsDispatcher.h"

namespace Tessarin {

namespace {

constexpr const char* kTag = "LoadingTimeHelper";

void LogMissingStart(const std::string& reason) {
  Loggers::ApplicationCore->LogError(kTag, reason + ". Can't send LoadingPerfStatsEvent");
}

}  // namespace

void LoadingTimeHelper::BeginStep(const std::string& context, const std::string& stepId) {
  _stepsPerContext[context][stepId] = Loop::realTime();
}

void LoadingTimeHelper::EndStep(const std::string& context, const std::string& stepId) {
  const auto steps = _stepsPerContext.find(context);
  if (steps == _stepsPerContext.end()) return LogMissingStart("No steps found in context '" + context + "'");
  // Removes the step at once, so it can't be reported twice. The extracted node owns the start
  // time, which therefore outlives the removal of an emptied context below.
  const auto step = steps->second.extract(stepId);
  if (!step)
    return LogMissingStart("Context '" + context + "' doesn't have a start time for step '" + stepId + "'");
  if (steps->second.empty()) _stepsPerContext.erase(steps);

  const float elapsed = Loop::realTime() - step.mapped();
  Loggers::ApplicationCore->Log(kTag, format("{0}: {1}: {2}", context, stepId, elapsed));
  _analyticsDispatcher->LogEvent(LoadingPerfStatsEventOverride({context, stepId, elapsed}));
}

bool LoadingTimeHelper::IsStepRunning(const std::string& context, const std::string& stepId) const {
  const auto steps = _stepsPerContext.find(context);
  return steps != _stepsPerContext.end() && steps->second.contains(stepId);
}

}  // namespace Tessarin
