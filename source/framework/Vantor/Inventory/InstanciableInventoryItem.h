#pragma once
#include "framework/Vantor/Inventory/DefinitionBasedInventoryItem.h"

namespace Aldoran::Vantor::Inventory {

class InventoryItemInstance;

// An item of which the player has separate instances, each with data of its own. Its amount is their number.
class InstanciableInventoryItem final : public DefinitionBasedInventoryItem {
 public:
  using Instances = std::vector<std::shared_ptr<InventoryItemInstance>>;

  InstanciableInventoryItem(std::shared_ptr<InventoryServices> services,
                            std::shared_ptr<const ItemDefinition> definition)
      : DefinitionBasedInventoryItem(std::move(services), std::move(definition)) {}

  InventoryItemType GetType() const override { return InventoryItemType::Instanciable; }

  const Instances& GetInstances() const { return _instances; }
  // Excludes those whose removal is foreseen.
  const Instances& GetForeseenInstances() const { return _foreseenInstances; }
  // Also excludes rewards that the player hasn't seen yet.
  const Instances& GetAcknowledgedInstances() const { return _acknowledgedInstances; }
  // Returns null when there is none.
  std::shared_ptr<InventoryItemInstance> GetInstance(std::string_view instanceId) const;

  // Also works for an instance that this client doesn't know, because the backend may know it.
  Task<FetchResult> FetchInstance(std::string_view instanceId);
  Task<ConsumeResult> ConsumeInstance(std::string_view instanceId);
  Task<DiscardResult> DiscardInstance(std::string_view instanceId);

  // Passes the instances that were added, updated and removed. The amount has not changed yet.
  using InstancesChanged =
      Event<InstanciableInventoryItem&, const Instances&, const Instances&, const Instances&>;
  InstancesChanged OnForeseenInstancesChanged, OnInstancesChanged, OnAcknowledgedInstancesChanged;

  void Dispose() override;

 private:
  friend class InstancesModification;

  std::shared_ptr<InventoryItemInstance> GetInstanceOrStandIn(std::string_view instanceId);

  // Only single instances can be fetched and removed.
  void TakeFetched(const API::Models::Inventory&) override {}
  void ForeseeRemoval(std::int32_t, bool) override {}
  void ConfirmRemoval(std::int32_t, std::int64_t) override {}

  Instances _instances, _foreseenInstances, _acknowledgedInstances;
  std::map<std::string, std::shared_ptr<InventoryItemInstance>, std::less<>> _idToInstances;
};

}  // namespace Aldoran::Vantor::Inventory
