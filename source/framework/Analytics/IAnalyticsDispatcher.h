#pragma once
#include <typeinfo>

#include "framework/Analytics/IAnalyticsSolution.h"

namespace Aldoran::Analytics {

// Receives the events that the game reports about its players. Every solution gets every event:
//
//   dispatcher->LogEvent(LoadingPerfStatsEvent({"Login", 1.5f}));
class IAnalyticsDispatcher {
 public:
  virtual ~IAnalyticsDispatcher() = default;

  // A second solution of the same class is ignored.
  virtual void RegisterSolution(std::shared_ptr<IAnalyticsSolution> analyticSolution) = 0;

  // Returns the solution of exactly this class, or null.
  template <class T>
  std::shared_ptr<T> GetSolution() const {
    return std::dynamic_pointer_cast<T>(FindSolution(typeid(T)));
  }

  // An error in a solution reaches neither the caller nor the other solutions.
  virtual void LogEvent(const IAnalyticEvent& analyticEvent) = 0;

 private:
  virtual std::shared_ptr<IAnalyticsSolution> FindSolution(const std::type_info& type) const = 0;
};

}  // namespace Aldoran::Analytics
