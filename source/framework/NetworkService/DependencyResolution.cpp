#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/NetworkService/IRequestOperationProvider.h"
#include "framework/NetworkService/NetworkService.h"

namespace Aldoran::Network {

class DependencyResolution {
 public:
  class NetworkServiceResolutionHandler : public DefaultResolutionHandler<NetworkService> {
    void ResolveDependencies(Container& container, const std::string& tag, NetworkService& service) override {
      service.SetRequestOperationProvider(container.GetInstance<IRequestOperationProvider>(tag));
      service.SetJSONSerializer(container.GetInstance<IJSONSerializer>(tag));
    }
  };
};

}  // namespace Aldoran::Network

template struct reflect::Class<Aldoran::Network::DependencyResolution::NetworkServiceResolutionHandler>;
template struct reflect::Class<Aldoran::Network::NetworkService>;
