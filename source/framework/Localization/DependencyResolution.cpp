/*
 * Prepares a LocalizationProvider that a container resolves: its settings provider, saver, data
 * loader and logger come from the same container, the first three by the provider's tag. It is
 * then published in Localize::Provider, through which the Localize components get their texts.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/Utils.h"
#include "framework/Localization/LocalizationProvider.h"
#include "framework/Localization/Localize.h"

namespace Aldoran::Localization {

class DependencyResolution {
 public:
  class LocalizationResolutionHandler : public DefaultResolutionHandler<LocalizationProvider> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             LocalizationProvider& provider) override {
      provider.Initialize(container.GetInstance<ISettingsProvider<ILocalizationSettings>>(tag),
                          container.GetInstance<ICultureSaver>(tag),
                          container.GetInstance<ICultureDataLoader>(tag),
                          GetLoggerInstance("Localization", {.container = &container}));
      // Set after Initialize(), so that components don't reach the provider before it has been set
      // up.
      Localize::Provider = &provider;
    }
  };
};

}  // namespace Aldoran::Localization

template struct reflect::Class<Aldoran::Localization::LocalizationProvider>;
template struct reflect::Class<Aldoran::Localization::DependencyResolution::LocalizationResolutionHandler>;
