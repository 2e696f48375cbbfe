/*
 * Tells the container how to build a VantorEconomy. The configuration method marks the API model
 * factories, and the resolution handler gives an economy its logger, its factories and its
 * operation handlers. Both are reached through the reflection entries at the end.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/TypeAttributes.h"
#include "framework/Vantor/Core/Utils.h"
#include "framework/Vantor/Economy/Factories/APIModelFactories.h"
#include "framework/Vantor/Economy/Factories/APIModelInventoryFactory.h"
#include "framework/Vantor/Economy/VantorEconomy.h"

namespace Aldoran::Vantor::Economy {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    // The mark is set per factory and for the IOperationFactory interface, so another factory that
    // should have it needs its own line.
    TypeAttributes::ExcludeIfInherited.Set<IOperationFactory, APIModelInventoryFactory>(true);
    TypeAttributes::ExcludeIfInherited.Set<IOperationFactory, APIModelWalletEntryFactory>(true);
    TypeAttributes::ExcludeIfInherited.Set<IOperationFactory, APIModelReceivedRewardFactory>(true);
    TypeAttributes::ExcludeIfInherited.Set<IOperationFactory, APIModelRewardFactory>(true);
    TypeAttributes::ExcludeIfInherited.Set<IOperationFactory, APIModelCostItemFactory>(true);
  }

  class VantorEconomyResolutionHandler : public DefaultResolutionHandler<VantorEconomy> {
    void ResolveDependencies(Container& container, const std::string& tag, VantorEconomy& economy) override {
      // The economy gets its logger before anything is registered with it.
      economy.Initialize(Core::GetVantorLoggerInstance("Vantor - Economy"));
      std::set<std::type_index> handledTypes;  // Of several factories for one type, the first counts.
      // For a type that is already in the set, insert() reports false and the factory is skipped.
      // The order of GetInstances() therefore decides which one is used.
      for (const auto& factory : container.GetInstances<IOperationFactory>(tag))
        if (handledTypes.insert(factory->GetHandledDataType()).second)
          economy.RegisterOperationFactory(factory);
      // Unlike the factories, the handlers aren't filtered here: each one that the container
      // returns for the tag is registered.
      for (const auto& handler : container.GetInstances<IOperationHandler>(tag))
        economy.RegisterOperationHandler(handler);
    }
  };
};

}  // namespace Aldoran::Vantor::Economy

// Nothing here calls the method directly. This instantiation exposes it to reflection, and the
// InitMethod attribute assigns it to the configuration step.
template struct reflect::Function<
    &Aldoran::Vantor::Economy::DependencyResolution::ConfigureDependencyResolution,
    Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<
    Aldoran::Vantor::Economy::DependencyResolution::VantorEconomyResolutionHandler>;
template struct reflect::Class<Aldoran::Vantor::Economy::VantorEconomy>;
