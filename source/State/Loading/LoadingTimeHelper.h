#pragma once
#include "engine/tasks/Service.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Tessarin {

// Measures how long the steps of loading take, in real time, and tells analytics of each one that ends.
class LoadingTimeHelper final : public Service {
 public:
  static constexpr const char* kAppBootContext = "app_boot";

  explicit LoadingTimeHelper(std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher);
  void BeginStep(const std::string& context, const std::string& stepId);
  void EndStep(const std::string& context, const std::string& stepId);
};

}  // namespace Tessarin
