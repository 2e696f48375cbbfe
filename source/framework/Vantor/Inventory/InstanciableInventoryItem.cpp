/*
 * Finds an item's instances by id and runs operations on them, through a temporary instance when
 * the id isn't known here.
 */
#include "framework/Vantor/Inventory/InstanciableInventoryItem.h"

#include "framework/Vantor/Inventory/InventoryItemInstance.h"

namespace Aldoran::Vantor::Inventory {

std::shared_ptr<InventoryItemInstance> InstanciableInventoryItem::GetInstance(
    std::string_view instanceId) const {
  EnsureValidity();
  const auto found = _idToInstances.find(instanceId);
  return found == _idToInstances.end() ? nullptr : found->second;
}

// A temporary instance isn't entered into the map or the lists, so two calls with the same unknown
// id make two objects. It starts without custom data and as acknowledged.
std::shared_ptr<InventoryItemInstance> InstanciableInventoryItem::GetInstanceOrStandIn(
    std::string_view instanceId) {
  if (auto instance = GetInstance(instanceId)) return instance;
  return std::make_shared<InventoryItemInstance>(*this, std::string(instanceId), Json(), true);
}

Task<FetchResult> InstanciableInventoryItem::FetchInstance(std::string_view instanceId) {
  return GetInstanceOrStandIn(instanceId)->Fetch();
}
Task<ConsumeResult> InstanciableInventoryItem::ConsumeInstance(std::string_view instanceId) {
  return GetInstanceOrStandIn(instanceId)->Consume();
}
Task<DiscardResult> InstanciableInventoryItem::DiscardInstance(std::string_view instanceId) {
  return GetInstanceOrStandIn(instanceId)->Discard();
}

// The instances are disposed along with the item because they read their definition and enabled
// state from it.
void InstanciableInventoryItem::Dispose() {
  DefinitionBasedInventoryItem::Dispose();
  for (const auto& instance : _instances) instance->Dispose();
}

}  // namespace Aldoran::Vantor::Inventory
