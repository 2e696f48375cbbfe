#pragma once
#include "framework/Vantor/Inventory/InstanceId.h"
#include "framework/Vantor/Inventory/InstanciableInventoryItem.h"

namespace Aldoran::Vantor::Inventory {

// One instance of an item, which has its definition. After its removal the amount is 0, but it can still be
// read.
class InventoryItemInstance final : public InventoryItem {
 public:
  InventoryItemInstance(InstanciableInventoryItem& instanciable, std::string instanceId, Json customData,
                        bool isAcknowledged);

  InventoryItemType GetType() const override { return InventoryItemType::Instance; }
  const ItemDefinition& GetDefinition() const override { return _instanciable->GetDefinition(); }
  bool IsEnabled() const override { return _instanciable->IsEnabled(); }

  InstanciableInventoryItem& GetInstanciable() const { return *_instanciable; }
  const std::string& GetInstanceId() const { return _instanceId; }

  bool IsForeseenRemoved() const { return _amount.GetForeseenDelta() < 0; }
  bool IsAcknowledged() const { return _amount.GetAcknowledgedDelta() >= 0; }

  // Returns null when there is no data. Throws FormatError when it doesn't fit.
  template <class T>
  const T* GetCustomData() const {
    return _customData.GetGameSpecificData<T>();
  }
  Event<> OnCustomDataUpdated;

  using InventoryItem::Fetch;
  Task<ConsumeResult> Consume() { return InventoryItem::Consume(1); }
  Task<DiscardResult> Discard() { return InventoryItem::Discard(1); }

 private:
  friend class InstancesModification;

  void ApplyState(const Json& customData, bool isRemoved);  // Null keeps the present data.

  Network::LockRegistrations GetOverrideLocks() const override;
  void TakeFetched(const API::Models::Inventory& fetched) override;
  void ForeseeRemoval(std::int32_t amount, bool foresee) override;
  void ConfirmRemoval(std::int32_t foreseenAmount, std::int64_t amount) override;

  Ref<InstanciableInventoryItem> _instanciable;
  std::string _instanceId;
  mutable Core::Models::GameSpecificDataCache _customData;
};

}  // namespace Aldoran::Vantor::Inventory
