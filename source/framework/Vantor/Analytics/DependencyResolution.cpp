#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"
#include "framework/Vantor/Analytics/AnalyticsSolution.h"
#include "framework/Vantor/Analytics/VantorAnalytics.h"
#include "framework/Vantor/Core/Utils.h"

namespace Aldoran::Vantor::Analytics {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    TypeAttributes::ExcludeIfInherited.Set<Aldoran::Analytics::IAnalyticsSolution, AnalyticsSolution>(true);
  }

  class VantorAnalyticsResolutionHandler : public DefaultResolutionHandler<VantorAnalytics> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             VantorAnalytics& analytics) override {
      analytics.Initialize(
          container.GetInstance<Core::VantorCore>(tag), container.GetInstance<Login::VantorLogin>(tag),
          container.GetInstance<Time::VantorTime>(tag),
          container.GetInstance<ISettingsProvider<Settings>>(tag),
          Resolver::GetInstance<ILifecycleDispatcher>(), Core::GetVantorLoggerInstance("Vantor - Analytics"));
    }
  };

  class VantorAnalyticsSolutionResolutionHandler : public DefaultResolutionHandler<AnalyticsSolution> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             AnalyticsSolution& solution) override {
      solution.SetVantorAnalytics(container.GetInstance<VantorAnalytics>(tag));
    }
  };
};

}  // namespace Aldoran::Vantor::Analytics

template struct reflect::Function<
    &Aldoran::Vantor::Analytics::DependencyResolution::ConfigureDependencyResolution,
    Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<
    Aldoran::Vantor::Analytics::DependencyResolution::VantorAnalyticsResolutionHandler>;
template struct reflect::Class<
    Aldoran::Vantor::Analytics::DependencyResolution::VantorAnalyticsSolutionResolutionHandler>;
template struct reflect::Class<Aldoran::Vantor::Analytics::AnalyticsSolution>;
template struct reflect::Class<Aldoran::Vantor::Analytics::VantorAnalytics>;
template struct reflect::Class<Aldoran::Vantor::Analytics::Settings, engine::Asset,
                               Aldoran::Vantor::Analytics::SettingsFields>;
template struct reflect::Class<Aldoran::Vantor::Analytics::SettingsProvider>;
