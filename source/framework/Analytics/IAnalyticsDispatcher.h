#pragma once
#include <typeinfo>

#include "framework/Analytics/IAnalyticsSolution.h"

namespace Aldoran::Analytics {

// Where the game tells what its players do. Every solution gets every event:
//
//   dispatcher->LogEvent(LoadingPerfStatsEvent({"Login", 1.5f}));
class IAnalyticsDispatcher {
 public:
  virtual ~IAnalyticsDispatcher() = default;

  // Of each class the first one stays.
  virtual void RegisterSolution(std::shared_ptr<IAnalyticsSolution> analyticSolution) = 0;

  // The one of exactly this class, or null.
  template <class T>
  std::shared_ptr<T> GetSolution() const {
    return std::dynamic_pointer_cast<T>(FindSolution(typeid(T)));
  }

  // An error of a solution is its own affair: neither the caller nor the other solutions notice.
  virtual void LogEvent(const IAnalyticEvent& analyticEvent) = 0;

 private:
  virtual std::shared_ptr<IAnalyticsSolution> FindSolution(const std::type_info& type) const = 0;
};

}  // namespace Aldoran::Analytics
