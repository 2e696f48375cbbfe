/*
 * Passes each event to the registered solutions in the order of their registration.
 */
#include "framework/Analytics/AnalyticsDispatcher.h"

namespace Aldoran::Analytics {

void AnalyticsDispatcher::RegisterSolution(std::shared_ptr<IAnalyticsSolution> analyticSolution) {
  const IAnalyticsSolution& solution = *analyticSolution;
  // Compares the dynamic class, so a second solution of the same class is dropped and the first
  // one stays.
  if (!FindSolution(typeid(solution))) _solutions.push_back(std::move(analyticSolution));
}

std::shared_ptr<IAnalyticsSolution> AnalyticsDispatcher::FindSolution(const std::type_info& type) const {
  for (const auto& each : _solutions) {
    const IAnalyticsSolution& solution = *each;
    if (typeid(solution) == type) return each;
  }
  return nullptr;
}

void AnalyticsDispatcher::LogEvent(const IAnalyticEvent& analyticEvent) {
  // A solution added during the loop gets later events, but not this one.
  const auto solutions = _solutions;  // one may register another
  for (const auto& solution : solutions) try {
      solution->LogEvent(analyticEvent);
    } catch (...) {  // NOLINT(bugprone-empty-catch): one solution's trouble is nobody else's, nor the game's
    }
}

}  // namespace Aldoran::Analytics
