#pragma once
#include "engine/tasks/Service.h"
#include "framework/Analytics/IAnalyticsSolution.h"

namespace Aldoran::Vantor::Analytics {

class IEvent;
class VantorAnalytics;

// Hands the backend's events from the dispatcher on to VantorAnalytics, once it is enabled. The game may derive
// its own one, which then takes this one's place.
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
  // For an event that is none of the backend's; without an answer it is ignored.
  virtual std::unique_ptr<IEvent> ConvertEvent(const Aldoran::Analytics::IAnalyticEvent& analyticEvent);

 private:
  std::shared_ptr<VantorAnalytics> _vantorAnalytics;
  std::shared_ptr<IAldoranLogger> _logger;
  bool _isEnabled = false;
};

}  // namespace Aldoran::Vantor::Analytics
