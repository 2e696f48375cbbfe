#pragma once
#include "framework/Vantor/Inventory/InventoryItem.h"

namespace Aldoran::Vantor::Inventory {

// An item that is defined in the catalogue.
class DefinitionBasedInventoryItem : public InventoryItem {
 public:
  const ItemDefinition& GetDefinition() const final { return *_definition; }
  bool IsEnabled() const final { return _isEnabled; }
  // Returns null for an item that isn't sold.
  std::shared_ptr<PurchasableItem> GetPurchasable() const final { return _purchasable; }
  bool IsPurchaseStateFetched() const;  // Whether it has a purchase cap whose count is known.

  // Null means that the catalogue no longer defines it.
  void SetDefinition(std::shared_ptr<const ItemDefinition> definition);

 protected:
  DefinitionBasedInventoryItem(std::shared_ptr<InventoryServices> services,
                               std::shared_ptr<const ItemDefinition> definition);

  Network::LockRegistrations GetOverrideLocks() const final;

 private:
  void TakeDefinition(std::shared_ptr<const ItemDefinition> definition);

  std::shared_ptr<const ItemDefinition> _definition;
  bool _isEnabled = false;
  std::shared_ptr<PurchasableItem> _purchasable;
};

}  // namespace Aldoran::Vantor::Inventory
