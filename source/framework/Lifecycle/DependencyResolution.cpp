/*
 * Sets up how an ILifecycleDispatcher is resolved: StandaloneDispatcher gets the priority weight
 * -1 for it, and a handler gives the resolved dispatcher its logger. Nothing here calls either
 * part; the explicit instantiations at the end name them to reflection.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/Lifecycle/StandaloneDispatcher.h"

namespace Aldoran::Application::Lifecycle {

class DependencyResolution {
 public:
  static void PrepareDependencyResolution() {
    TypeAttributes::PriorityWeight.Set<ILifecycleDispatcher, StandaloneDispatcher>(-1);
  }

  class LifecycleDispatcherResolutionHandler : public DefaultResolutionHandler<ILifecycleDispatcher> {
    void ResolveDependencies(Container& container, const std::string&,
                             ILifecycleDispatcher& dispatcher) override {
      // The logger is requested with the same container that is resolving the dispatcher.
      dispatcher.SetLogger(GetLoggerInstance("Application - Lifecycle", {.container = &container}));
    }
  };
};

}  // namespace Aldoran::Application::Lifecycle

// Ties the method to the Configuration step.
template struct reflect::Function<
    &Aldoran::Application::Lifecycle::DependencyResolution::PrepareDependencyResolution,
    Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<
    Aldoran::Application::Lifecycle::DependencyResolution::LifecycleDispatcherResolutionHandler>;
