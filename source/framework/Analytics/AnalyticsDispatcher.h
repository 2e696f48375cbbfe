#pragma once
#include "engine/tasks/Service.h"
#include "framework/Analytics/IAnalyticsDispatcher.h"

namespace Aldoran::Analytics {

// A container creates it with every solution that the container has.
class AnalyticsDispatcher final : public Service, public IAnalyticsDispatcher {
 public:
  void RegisterSolution(std::shared_ptr<IAnalyticsSolution> analyticSolution) override;
  void LogEvent(const IAnalyticEvent& analyticEvent) override;

 private:
  std::shared_ptr<IAnalyticsSolution> FindSolution(const std::type_info& type) const override;

  std::vector<std::shared_ptr<IAnalyticsSolution>> _solutions;
};

}  // namespace Aldoran::Analytics
