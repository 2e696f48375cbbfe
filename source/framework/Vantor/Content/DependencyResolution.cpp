/*
 * Lets a container create a ready VantorContent by passing its dependencies to Initialize(), and
 * instantiates the reflection data for the handler and the content class.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/Vantor/Content/VantorContent.h"

namespace Aldoran::Vantor::Content {

class DependencyResolution {
 public:
  class VantorContentResolutionHandler : public DefaultResolutionHandler<VantorContent> {
    void ResolveDependencies(Container& container, const std::string& tag, VantorContent& content) override {
      // The network service comes from a child container, whereas the core and the controller come
      // from the container itself. The same tag is used for all three.
      const auto privateContainer = container.CreateChild("PrivateVantorContent");
      content.Initialize(container.GetInstance<Core::VantorCore>(tag),
                         privateContainer->GetInstance<Network::NetworkService>(tag),
                         container.GetInstance<IContentUpdateController>(tag));
    }
  };
};

}  // namespace Aldoran::Vantor::Content

template struct reflect::Class<
    Aldoran::Vantor::Content::DependencyResolution::VantorContentResolutionHandler>;
template struct reflect::Class<Aldoran::Vantor::Content::VantorContent>;
