#pragma once
#include "framework/Vantor/Inventory/DefinitionBasedInventoryItem.h"

namespace Aldoran::Vantor::Inventory {

// An item that the player has in some number.
class BasicInventoryItem final : public DefinitionBasedInventoryItem {
 public:
  BasicInventoryItem(std::shared_ptr<InventoryServices> services,
                     std::shared_ptr<const ItemDefinition> definition)
      : DefinitionBasedInventoryItem(std::move(services), std::move(definition)) {}

  InventoryItemType GetType() const override { return InventoryItemType::Basic; }

  using InventoryItem::Consume;
  using InventoryItem::Discard;
  using InventoryItem::Fetch;

  // For the inventory and its operation handler. A disabled item ignores these calls.
  void ApplyDeltas(const Economy::AmountDeltas& deltas);
  // The quantity may already include a removal that was foreseen.
  void ApplyFetchedState(std::int64_t quantity, std::int32_t foreseenRemove = 0);

 private:
  void TakeFetched(const API::Models::Inventory& fetched) override { ApplyFetchedState(fetched.quantity); }
  void ForeseeRemoval(std::int32_t amount, bool foresee) override;
  void ConfirmRemoval(std::int32_t foreseenAmount, std::int64_t amount) override;
  void ChangeAmount(const Economy::AmountDeltas& deltas);
};

}  // namespace Aldoran::Vantor::Inventory
