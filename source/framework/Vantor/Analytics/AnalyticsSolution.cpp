#include "framework/Vantor/Analytics/AnalyticsSolution.h"

#include "framework/Vantor/Analytics/VantorAnalytics.h"

namespace Aldoran::Vantor::Analytics {

void AnalyticsSolution::SetVantorAnalytics(std::shared_ptr<VantorAnalytics> vantorAnalytics) {
  _vantorAnalytics = std::move(vantorAnalytics);
}

void AnalyticsSolution::LogEvent(const Aldoran::Analytics::IAnalyticEvent& analyticEvent) {
  if (!_isEnabled || !_vantorAnalytics) return;
  if (const auto* event = dynamic_cast<const IEvent*>(&analyticEvent))
    _vantorAnalytics->QueueEvent(*event);
  else if (const auto converted = ConvertEvent(analyticEvent))
    _vantorAnalytics->QueueEvent(*converted);
}

std::unique_ptr<IEvent> AnalyticsSolution::ConvertEvent(const Aldoran::Analytics::IAnalyticEvent&) {
  return nullptr;
}

}  // namespace Aldoran::Vantor::Analytics
