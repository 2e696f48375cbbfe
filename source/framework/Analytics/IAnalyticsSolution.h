#pragma once
#include "framework/Names.h"

namespace Aldoran::Analytics {

// An event that an AnalyticsDispatcher passes on. Events for the backend derive from IEvent
// (framework/Vantor/Analytics/IEvent.h), which derives from this class.
class IAnalyticEvent {
 public:
  virtual ~IAnalyticEvent() = default;
};

// A service that collects events. It picks those that it knows and ignores the others.
class IAnalyticsSolution {
 public:
  virtual ~IAnalyticsSolution() = default;
  virtual const std::shared_ptr<IAldoranLogger>& GetLogger() const = 0;
  virtual void SetLogger(std::shared_ptr<IAldoranLogger> logger) = 0;
  virtual void LogEvent(const IAnalyticEvent& analyticEvent) = 0;
};

}  // namespace Aldoran::Analytics
