/*
 * Keeps an item in step with its catalogue definition, which decides whether it is enabled and
 * whether it can be bought. The constructor and SetDefinition() share TakeDefinition(), but the
 * event is raised for later definitions, not for the first.
 */
#include "framework/Vantor/Inventory/DefinitionBasedInventoryItem.h"

#include "framework/Vantor/Inventory/PurchasableItem.h"

namespace Aldoran::Vantor::Inventory {

DefinitionBasedInventoryItem::DefinitionBasedInventoryItem(std::shared_ptr<InventoryServices> services,
                                                           std::shared_ptr<const ItemDefinition> definition)
    : InventoryItem(std::move(services), Economy::EconomicAmount((*definition)->id)) {
  TakeDefinition(std::move(definition));
}

void DefinitionBasedInventoryItem::SetDefinition(std::shared_ptr<const ItemDefinition> definition) {
  // Without a definition the item is disabled but keeps the last one, so GetDefinition() still has
  // something to return.
  if (definition)
    TakeDefinition(std::move(definition));
  else
    _isEnabled = false;
  OnDefinitionChanged.callAll(*this);
}

void DefinitionBasedInventoryItem::TakeDefinition(std::shared_ptr<const ItemDefinition> definition) {
  _definition = std::move(definition);
  _isEnabled = true;
  // An existing purchasable is updated rather than replaced, so those who hold its pointer keep
  // the current one.
  if (!(*_definition)->purchasable)
    _purchasable = nullptr;
  else if (_purchasable)
    _purchasable->UpdateDefinition();
  else
    _purchasable = std::make_shared<PurchasableItem>(*this);
}

bool DefinitionBasedInventoryItem::IsPurchaseStateFetched() const {
  return _purchasable && _purchasable->GetPurchaseCap() && _purchasable->GetPurchaseCap()->count;
}

Network::LockRegistrations DefinitionBasedInventoryItem::GetOverrideLocks() const {
  return Economy::InventoryLocks::SpecificItemOverride(GetId(), (*_definition)->categories);
}

}  // namespace Aldoran::Vantor::Inventory
