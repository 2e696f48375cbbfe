/*
 * Represents one instance as an amount of 1 under its own id, while its definition and enabled
 * state come from the item it belongs to. The operations inherited from InventoryItem end in the
 * overrides here, which pass fetched data and removals to an InstancesModification of that item.
 * Each modification is made for one change, by instance id, and applied at once.
 */
#include "framework/Vantor/Inventory/InventoryItemInstance.h"

#include "framework/Vantor/Inventory/InstancesModification.h"

namespace Aldoran::Vantor::Inventory {

using Mode = InstancesModification::Mode;

// An unacknowledged instance starts with an acknowledged delta of -1, which IsAcknowledged reads
// as false. The id is copied into the full id before it is moved into the field, because the base
// class is initialised first.
InventoryItemInstance::InventoryItemInstance(InstanciableInventoryItem& instanciable, std::string instanceId,
                                             Json customData, bool isAcknowledged)
    : InventoryItem(instanciable.GetServices(),
                    Economy::EconomicAmount(
                        InstanceId{instanciable.GetId(), instanceId}.GetFullId(),
                        {.synched = 1, .acknowledgedDelta = isAcknowledged ? 0 : -1, .isFetched = true})),
      _instanciable(&instanciable),
      _instanceId(std::move(instanceId)),
      _customData(std::move(customData)) {
  _lastFetch = GetTimestamp();
  SetStatus(&InventoryItemStatus::fetched, true);
  instanciable.OnDefinitionChanged.add(this, [this](InventoryItem&) { OnDefinitionChanged.callAll(*this); });
}

// On removal only the acknowledged delta is carried over into the new amount. The event comes
// last, so that its handlers see the final amount.
void InventoryItemInstance::ApplyState(const Json& customData, bool isRemoved) {
  _lastFetch = GetTimestamp();
  if (!customData.isNull()) _customData.SetGameSpecificData(customData);
  if (isRemoved) _amount.Set({.acknowledgedDelta = _amount.GetAcknowledgedDelta(), .isFetched = true});
  if (!customData.isNull()) OnCustomDataUpdated.callAll();
}

Network::LockRegistrations InventoryItemInstance::GetOverrideLocks() const {
  return Economy::InventoryLocks::SpecificItemInstanceOverride(_instanciable->GetId(), _instanceId,
                                                               GetDefinition()->categories);
}

void InventoryItemInstance::TakeFetched(const API::Models::Inventory& fetched) {
  InstancesModification modification(*_instanciable, Mode::PartialFetch);
  modification.ApplyFetched(_instanceId, fetched);
  modification.Apply();
}

// The amount is ignored because an instance is removed whole; Consume and Discard pass 1.
void InventoryItemInstance::ForeseeRemoval(std::int32_t, bool foresee) {
  InstancesModification modification(*_instanciable, Mode::Operation);
  modification.ForeseeRemove(_instanceId, foresee);
  modification.Apply();
}

void InventoryItemInstance::ConfirmRemoval(std::int32_t, std::int64_t) {
  InstancesModification modification(*_instanciable, Mode::Operation);
  modification.Remove(_instanceId);
  modification.Apply();
}

}  // namespace Aldoran::Vantor::Inventory
