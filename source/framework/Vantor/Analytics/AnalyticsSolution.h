#pragma once
#include "engine/tasks/Service.h"
#include "framework/Analytics/IAnalyticsSolution.h"

namespace Aldoran::Vantor::Analytics {

class IEvent;
class VantorAnalytics;

// Passes the backend's events from the dispatcher on to VantorAnalytics, when it is enabled. If the game
// derives a class from it, that class is used instead.
class AnalyticsSolution : public Service, public Aldoran::Analytics::IAnalyticsSolution {
 public:
  const std::shared_ptr<VantorAnalytics>& GetVantorAnalytics() const { return _vantorAnalytics; }
  void SetVantorAnalytics(std::shared_ptr<VantorAnalytics> vantorAnalytics);
  bool IsEnabled() const { return _isEnabled; }
  void SetEnabled(bool isEnabled) { _isEnabled = isEnabled; }

  const std::shared_ptr<IAldoranLogger>& GetLogger() const override { return _logger; }
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) override { _logger = std::move(logger); }
  void LogEvent(const Aldoran::Analytics::IAnalyticEvent& analyticEvent) override;

 protected:
  // Converts an event that is not the backend's. Returning null ignores it.
  virtual std::unique_ptr<IEvent> ConvertEvent(const Aldoran::Analytics::IAnalyticEvent& analyticEvent);

 private:
  std::shared_ptr<VantorAnalytics> _vantorAnalytics;
  std::shared_ptr<IAldoranLogger> _logger;
  bool _isEnabled = false;
};

}  // namespace Aldoran::Vantor::Analytics
