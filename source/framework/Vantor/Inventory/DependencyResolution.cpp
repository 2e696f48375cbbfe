/*
 * Connects the inventory with the container and the economy. When the container resolves the
 * inventory, a handler passes it the services, content and login of the same tag; the operation
 * handler and the factory are in turn given the inventory of their tag. The factory compares
 * inventory payloads with what the inventory holds and reports the difference as an operation. The
 * instantiations at the end make the classes and the init method known to reflection.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/Vantor/Core/Utils.h"
#include "framework/Vantor/Economy/Factories/APIModelInventoryFactory.h"
#include "framework/Vantor/Inventory/EconomyOperationHandler.h"

namespace Aldoran::Vantor::Inventory {

// Compares the amounts that the backend has sent with those in the inventory.
class APIModelInventoryOperationFactory final : public Economy::APIModelInventoryFactory {
 public:
  // Must run before the first payload is read, as GetDifference() looks up the items through this
  // reference.
  void RegisterInventory(VantorInventory& inventory) { _inventory = &inventory; }

 private:
  void AddOperationsFromStateData(const API::Models::Inventory& data,
                                  Economy::OperationCollector& operations) const override {
    operations.AddChange(Economy::ItemType::Inventory, data.objectId, GetDifference(data),
                         {.itemCustom = data.customData});
  }

  // Returns the change that leads from the amount held to the one sent. It is nullopt when the
  // item is unknown or its amount hasn't been fetched, since there is nothing to compare with.
  std::optional<std::int64_t> GetDifference(const API::Models::Inventory& data) const {
    const std::int64_t quantity = Core::ConvertUnsupportedLong(data.quantity);
    if (const auto id = InstanceId::TryParse(data.objectId)) {
      const auto item = _inventory->GetInstanciableItem(id->instanciableId);
      // A held instance counts as 1, so a quantity of 1 gives 0 and a quantity of 0 gives -1. This
      // needs no fetched amount, because the instance itself is known.
      if (item && item->GetInstance(id->instanceId)) return quantity - 1;
      // An instance that isn't found counts as 0, but that is certain only after a fetch. The
      // quantity is then the whole change.
      if (item && item->GetAmount().IsFetched()) return quantity;
    } else if (const auto item = _inventory->GetBasicItem(data.objectId);
               item && item->GetAmount().IsFetched()) {
      // With 5 synchronised and 7 sent, the change is 2. A foreseen removal plays no part, as the
      // comparison uses the synchronised amount.
      return quantity - *item->GetAmount().GetSynched();
    }
    return std::nullopt;
  }

  Ref<VantorInventory> _inventory;
};

class DependencyResolution {
 public:
  static void PerformInitialResolutions() { Content::VantorContent::AddDefaultRequiredContent("catalog"); }

  class VantorInventoryResolutionHandler : public DefaultResolutionHandler<VantorInventory> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             VantorInventory& inventory) override {
      inventory.Initialize({.economy = container.GetInstance<Economy::VantorEconomy>(tag),
                            .time = container.GetInstance<Time::VantorTime>(tag),
                            .logger = Core::GetVantorLoggerInstance("Vantor - Inventory"),
                            .requests = Core::ClientRequests(container.GetInstance<Core::VantorCore>(tag))},
                           container.GetInstance<Content::VantorContent>(tag),
                           container.GetInstance<Login::VantorLogin>(tag));
    }
  };

  // Serves both users of the inventory below. T needs a RegisterInventory() that takes a
  // reference.
  template <class T>
  class InventoryUserResolutionHandler : public DefaultResolutionHandler<T> {
    void ResolveDependencies(Container& container, const std::string& tag, T& instance) override {
      instance.RegisterInventory(*container.GetInstance<VantorInventory>(tag));
    }
  };
  class EconomyOperationHandlerResolutionHandler
      : public InventoryUserResolutionHandler<EconomyOperationHandler> {};
  class APIModelInventoryOperationFactoryResolutionHandler
      : public InventoryUserResolutionHandler<APIModelInventoryOperationFactory> {};
};

}  // namespace Aldoran::Vantor::Inventory

template struct reflect::Function<
    &Aldoran::Vantor::Inventory::DependencyResolution::PerformInitialResolutions,
    Aldoran::InitMethod{Aldoran::InitStep::InitialResolutions}>;
template struct reflect::Class<
    Aldoran::Vantor::Inventory::DependencyResolution::VantorInventoryResolutionHandler>;
template struct reflect::Class<
    Aldoran::Vantor::Inventory::DependencyResolution::EconomyOperationHandlerResolutionHandler>;
template struct reflect::Class<
    Aldoran::Vantor::Inventory::DependencyResolution::APIModelInventoryOperationFactoryResolutionHandler>;
template struct reflect::Class<Aldoran::Vantor::Inventory::VantorInventory>;
template struct reflect::Class<Aldoran::Vantor::Inventory::EconomyOperationHandler>;
template struct reflect::Class<Aldoran::Vantor::Inventory::APIModelInventoryOperationFactory>;
