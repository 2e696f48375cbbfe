#pragma once
#include "framework/Names.h"

namespace Aldoran::Analytics {

// Something that an AnalyticsDispatcher hands on. What the backend is to know derives from IEvent
// (framework/Vantor/Analytics/IEvent.h), which is one.
class IAnalyticEvent {
 public:
  virtual ~IAnalyticEvent() = default;
};

// Somebody who collects events. It looks for those that it knows and ignores the others.
class IAnalyticsSolution {
 public:
  virtual ~IAnalyticsSolution() = default;
  virtual const std::shared_ptr<IAldoranLogger>& GetLogger() const = 0;
  virtual void SetLogger(std::shared_ptr<IAldoranLogger> logger) = 0;
  virtual void LogEvent(const IAnalyticEvent& analyticEvent) = 0;
};

}  // namespace Aldoran::Analytics
