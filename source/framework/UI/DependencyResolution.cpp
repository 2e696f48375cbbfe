/*
 * Fills in the collaborators of a ViewController when the container resolves one. The analytics
 * dispatcher comes from the resolving container, the two view providers from a child of it. At the
 * InitialResolutions step, an init method also requests the module's logger.
 */
#include "framework/Analytics/IAnalyticsDispatcher.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/UI/ViewController.h"

namespace Aldoran::UI {

class DependencyResolution {
 public:
  // The global container keeps the module's channel.
  static void PrepareDependencyResolution() { GetLoggerInstance("UI - ViewController"); }

  class ViewControllerResolutionHandler : public DefaultResolutionHandler<ViewController> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             ViewController& controller) override {
      controller.SetAnalyticsDispatcher(container.GetInstance<Aldoran::Analytics::IAnalyticsDispatcher>(tag));
      // One child container serves both requests below, so the two view providers are resolved in
      // the same scope. The same tag goes into all three requests.
      const auto own = container.CreateChild("PrivateViewController");
      controller.SetViewProvider(own->GetInstance<IViewProvider>(tag).get());
      controller.SetPersistentViewProvider(own->GetInstance<IPersistentViewProvider>(tag).get());
    }
  };
};

}  // namespace Aldoran::UI

template struct reflect::Function<&Aldoran::UI::DependencyResolution::PrepareDependencyResolution,
                                  Aldoran::InitMethod{Aldoran::InitStep::InitialResolutions}>;
template struct reflect::Class<Aldoran::UI::DependencyResolution::ViewControllerResolutionHandler>;
template struct reflect::Class<Aldoran::UI::ViewController>;
