#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/Vantor/Core/Settings.h"
#include "framework/Vantor/Core/Utils.h"
#include "framework/Vantor/Core/VantorCore.h"
#include "framework/Vantor/Core/VantorRequestConverter.h"

namespace Aldoran::Vantor::Core {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    TypeAttributes::PriorityWeight.Set<VantorRequestConverter, VantorRequestConverter>(-1);
  }

  class VantorCoreResolutionHandler : public DefaultResolutionHandler<VantorCore> {
    void ResolveDependencies(Container& container, const std::string& tag, VantorCore& core) override {
      const auto privateContainer = container.CreateChild("PrivateVantor");
      core.Initialize(privateContainer->GetInstance<Network::NetworkService>(tag),
                      *container.GetInstance<ISettingsProvider<Settings>>(tag)->Get(),
                      VantorMetadata::OfThisDevice(), container.GetInstance<VantorRequestConverter>(tag),
                      GetVantorLoggerInstance("Vantor"));
    }
  };
};

}  // namespace Aldoran::Vantor::Core

template struct reflect::Function<&Aldoran::Vantor::Core::DependencyResolution::ConfigureDependencyResolution,
                                  Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<Aldoran::Vantor::Core::DependencyResolution::VantorCoreResolutionHandler>;
template struct reflect::Class<Aldoran::Vantor::Core::VantorCore>;
