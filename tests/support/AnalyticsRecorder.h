#pragma once
#include "framework/Analytics/IAnalyticsDispatcher.h"
#include "framework/Vantor/Analytics/IEvent.h"

namespace Tessarin {

// An analytics dispatcher that only records its events.
class AnalyticsRecorder final : public Aldoran::Analytics::IAnalyticsDispatcher {
 public:
  std::vector<std::string> events;       // The type of each event, a space, and its data as JSON.
  std::map<std::string, Json> lastData;  // By type.

  void LogEvent(const Aldoran::Analytics::IAnalyticEvent& event) override {
    const auto& told = dynamic_cast<const Aldoran::Vantor::Analytics::IEvent&>(event);
    const std::string type(told.GetType());
    lastData[type] = told.GetData();
    events.push_back(type + ' ' + lastData[type].toText());
  }

 private:
  using Solution = std::shared_ptr<Aldoran::Analytics::IAnalyticsSolution>;
  void RegisterSolution(Solution) override {}
  Solution FindSolution(const std::type_info&) const override { return nullptr; }
};

}  // namespace Tessarin
