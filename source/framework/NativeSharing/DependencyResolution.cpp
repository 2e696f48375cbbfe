/*
 * Makes the two sharers known to the dependency resolution. The configuration step gives the
 * sharer that always fails a negative weight as an INativeSharer, and the nested handler supplies
 * the Android sharer with its dispatcher and logger.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"
#include "framework/NativeSharing/AndroidNativeSharer.h"
#include "framework/NativeSharing/InvalidNativeSharer.h"

namespace Aldoran::NativeSharing {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    TypeAttributes::PriorityWeight.Set<INativeSharer, InvalidNativeSharer>(-1);
  }

  class AndroidNativeSharerResolutionHandler : public DefaultResolutionHandler<AndroidNativeSharer> {
    void ResolveDependencies(Container&, const std::string&, AndroidNativeSharer& sharer) override {
      // Until this call the sharer fails every share. It needs the dispatcher to notice the
      // player's return; the logger only receives the warning when the sheet cannot be opened.
      sharer.Initialize(Resolver::GetInstance<ILifecycleDispatcher>(), GetLoggerInstance("Native Sharing"));
    }
  };
};

}  // namespace Aldoran::NativeSharing

// Nothing above calls the function or creates the classes. These instantiations hand them to the
// reflection, with the step in which the function has to run.
template struct reflect::Function<
    &Aldoran::NativeSharing::DependencyResolution::ConfigureDependencyResolution,
    Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<
    Aldoran::NativeSharing::DependencyResolution::AndroidNativeSharerResolutionHandler>;
template struct reflect::Class<Aldoran::NativeSharing::AndroidNativeSharer>;
template struct reflect::Class<Aldoran::NativeSharing::InvalidNativeSharer>;
