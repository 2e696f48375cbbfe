/*
 * Sets up the monotonic time providers for the dependency resolution. One function sets a priority
 * weight in the Configuration step, another gives the log of this namespace its logger in the
 * InitialResolutions step. The handler completes a provider when it is resolved. All of it takes
 * effect through the registrations at the end.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"
#include "framework/Time/EngineMonotonicTimeProvider.h"
#include "framework/Time/Logger.h"
#include "framework/Time/NativeMonotonicTimeProvider.h"

namespace Aldoran::Time {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    // The weight applies to this provider as an implementation of IMonotonicTimeProvider;
    // NativeMonotonicTimeProvider is given none here.
    TypeAttributes::PriorityWeight.Set<IMonotonicTimeProvider, EngineMonotonicTimeProvider>(-1);
  }

  static void PrepareDependencyResolution() { Logger.SetLogger(GetLoggerInstance("Time")); }

  class MonotonicTimeProviderResolutionHandler : public DefaultResolutionHandler<IMonotonicTimeProvider> {
    void ResolveDependencies(Container&, const std::string&, IMonotonicTimeProvider& provider) override {
      // The provider gets its lifecycle dispatcher here, through Initialize and not its
      // constructor.
      provider.Initialize(Resolver::GetInstance<ILifecycleDispatcher>());
    }
  };
};

}  // namespace Aldoran::Time

// Nothing here calls the two functions directly; the InitMethod marker names the step to which
// each belongs.
template struct reflect::Function<&Aldoran::Time::DependencyResolution::ConfigureDependencyResolution,
                                  Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Function<&Aldoran::Time::DependencyResolution::PrepareDependencyResolution,
                                  Aldoran::InitMethod{Aldoran::InitStep::InitialResolutions}>;
template struct reflect::Class<Aldoran::Time::DependencyResolution::MonotonicTimeProviderResolutionHandler>;
template struct reflect::Class<Aldoran::Time::EngineMonotonicTimeProvider>;
template struct reflect::Class<Aldoran::Time::NativeMonotonicTimeProvider>;
