/*
 * Connects the backend's classes with the dependency containers. A function run in the
 * Configuration step registers the provider of web request operations, and a resolution handler
 * initializes a BackendCore with the objects it needs.
 */
#include "Data/Backend/BackendCore.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "Data/Player/UserDataController.h"
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Resolver.h"

namespace Tessarin::Data {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    // One instance is registered under both types, so whoever asks for the interface gets the same
    // object as whoever asks for the class.
    const auto provider = std::make_shared<TessarinWebRequestOperationProvider>();
    Resolver::RegisterInstance<TessarinWebRequestOperationProvider>(provider);
    Resolver::RegisterInstance<Aldoran::Network::IRequestOperationProvider>(provider);
  }

  class BackendCoreResolutionHandler : public Aldoran::DefaultResolutionHandler<BackendCore> {
    void ResolveDependencies(Container& container, const std::string& tag, BackendCore& core) override {
      // The tag is passed on, so that the core gets the VantorCore and the player's data that
      // belong to the same tag.
      core.Initialize(container.GetInstance<Aldoran::Vantor::Core::VantorCore>(tag),
                      container.GetInstance<UserDataController>(tag).get());
    }
  };
};

}  // namespace Tessarin::Data

template struct reflect::Function<&Tessarin::Data::DependencyResolution::ConfigureDependencyResolution,
                                  Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<Tessarin::Data::DependencyResolution::BackendCoreResolutionHandler>;
template struct reflect::Class<Tessarin::BackendCore>;
