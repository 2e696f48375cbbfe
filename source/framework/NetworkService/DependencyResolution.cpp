#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/NetworkService/IRequestOperationProvider.h"
#include "framework/NetworkService/NetworkService.h"

namespace Aldoran::Network {

class DependencyResolution {
 public:
  // The channel for what others have to say about requests.
  static void PrepareDependencyResolution() {
    GetLoggerInstance("NetworkService", {.color = Color{0.89f, 0.6f, 0.35f}});
  }

  class NetworkServiceResolutionHandler : public DefaultResolutionHandler<NetworkService> {
    void ResolveDependencies(Container& container, const std::string& tag, NetworkService& service) override {
      service.SetRequestOperationProvider(container.GetInstance<IRequestOperationProvider>(tag));
      service.SetJSONSerializer(container.GetInstance<IJSONSerializer>(tag));
    }
  };
};

}  // namespace Aldoran::Network

template struct reflect::Function<&Aldoran::Network::DependencyResolution::PrepareDependencyResolution,
                                  Aldoran::InitMethod{Aldoran::InitStep::InitialResolutions}>;
template struct reflect::Class<Aldoran::Network::DependencyResolution::NetworkServiceResolutionHandler>;
template struct reflect::Class<Aldoran::Network::NetworkService>;
