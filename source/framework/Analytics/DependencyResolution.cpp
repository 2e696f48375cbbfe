/*
 * Connects analytics to the dependency container. An init method fetches the logger, and the
 * resolution handler then equips every solution of the container with it and registers them with
 * the dispatcher. The reflection entries at the end make both known by their types.
 */
#include "engine/reflection/Class.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Analytics/Logger.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Utils.h"

namespace Aldoran::Analytics {

class DependencyResolution {
 public:
  // Has to run before a dispatcher is resolved, since the handler passes this logger on.
  static void ResolveInitials() { Logger::Instance = GetLoggerInstance("Analytics"); }

  class AnalyticsResolutionHandler : public DefaultResolutionHandler<AnalyticsDispatcher> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             AnalyticsDispatcher& dispatcher) override {
      for (const auto& solution : container.GetInstances<IAnalyticsSolution>(tag)) {
        // Set before the registration, so that a solution has its logger when the first event
        // reaches it.
        solution->SetLogger(Logger::Instance);
        dispatcher.RegisterSolution(solution);
      }
    }
  };
};

}  // namespace Aldoran::Analytics

template struct reflect::Function<&Aldoran::Analytics::DependencyResolution::ResolveInitials,
                                  Aldoran::InitMethod{Aldoran::InitStep::InitialResolutions}>;
template struct reflect::Class<Aldoran::Analytics::DependencyResolution::AnalyticsResolutionHandler>;
template struct reflect::Class<Aldoran::Analytics::AnalyticsDispatcher>;
