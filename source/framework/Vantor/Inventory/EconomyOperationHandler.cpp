/*
 * Turns lists of economy operations into changes of the inventory. For costs, rewards and
 * acknowledgements, a Batch takes the operations that it can carry out from the list and leaves
 * the rest to the caller. Amounts of basic items are summed up and changed in Apply(), whereas
 * instances change at once and just their events wait for Apply(). Whether costs can be afforded
 * is answered without a batch and changes no item.
 */
#include "framework/Vantor/Inventory/EconomyOperationHandler.h"

#include "framework/Vantor/Economy/Affordability.h"
#include "framework/Vantor/Inventory/InstancesModification.h"

namespace Aldoran::Vantor::Inventory {

using Economy::AmountDeltas;
using Economy::Operation;
using Economy::OperationsLeft;

// Collects the changes of one call until Apply().
class EconomyOperationHandler::Batch {
 public:
  explicit Batch(VantorInventory& inventory) : _inventory(inventory) {}

  // Takes those operations of the list that can be carried out: by a change of the item's amount, or by a
  // function that changes one of its instances and tells whether it could.
  template <class GetDeltas, class ChangeInstance>
  void Take(OperationsLeft& operations, const GetDeltas& getDeltas, const ChangeInstance& changeInstance) {
    std::erase_if(operations, [&](const Operation* operation) {
      if (operation->GetItemType() != Economy::ItemType::Inventory || !operation->GetAmount()) return false;
      const auto id = InstanceId::TryParse(operation->GetItemId());
      if (!id) {
        const auto item = _inventory.GetBasicItem(operation->GetItemId());
        // Finding the item is enough to handle the operation. A disabled item is taken too, and
        // ApplyDeltas() then ignores the sum.
        if (item) Add(item, getDeltas(std::int64_t{*operation->GetAmount()}));
        return item != nullptr;
      }
      const auto item = _inventory.GetInstanciableItem(id->instanciableId);
      if (!item || !item->IsEnabled()) return item != nullptr;  // a disabled one ignores what happens to it
      // The first operation on an item creates its modification and later ones reuse it, so two
      // instances of one item lead to one round of events. The raw pointer stays valid as a key
      // because the modification shares ownership of the item.
      auto& modification =
          _modifications.try_emplace(item.get(), *item, InstancesModification::Mode::Operation).first->second;
      return changeInstance(modification, id->instanceId, operation->GetItemCustomData());
    });
  }

  void Apply() {
    for (const auto& [item, deltas] : _deltas)
      if (!item->IsDisposed()) item->ApplyDeltas(deltas);  // a listener may have ended the session
    for (auto& [item, modification] : _modifications) modification.Apply();
  }

 private:
  // Foreseen costs of 2 and 3 of the same item become a single change of -5.
  void Add(const std::shared_ptr<BasicInventoryItem>& item, const AmountDeltas& deltas) {
    AmountDeltas& sum = _deltas[item];
    sum.foresee += deltas.foresee;
    sum.sync += deltas.sync;
    sum.acknowledge += deltas.acknowledge;
  }

  struct ById {  // so that listeners hear of the items in the same order each time
    template <class TItem>
    bool operator()(const TItem& a, const TItem& b) const {
      return a->GetId() < b->GetId();
    }
  };

  VantorInventory& _inventory;
  std::map<std::shared_ptr<BasicInventoryItem>, AmountDeltas, ById> _deltas;
  std::map<InstanciableInventoryItem*, InstancesModification, ById> _modifications;
};

// Taking a foreseen cost back is the same change with the sign reversed: a cost of 3 gives -3
// first and +3 later. An instance that is already in the wanted state leaves its cost in the list.
void EconomyOperationHandler::ForeseeCosts(OperationsLeft& costs, bool foresee) {
  Batch batch(*_inventory);
  batch.Take(
      costs, [&](std::int64_t amount) { return AmountDeltas{.foresee = foresee ? -amount : amount}; },
      [&](InstancesModification& modification, const std::string& instanceId, const Json&) {
        return modification.ForeseeRemove(instanceId, foresee);
      });
  batch.Apply();
}

// Both lists go into one batch, so a basic item sees one change. With 3 foreseen and 2 charged, it
// is foresee +3 and sync -2.
void EconomyOperationHandler::ApplyCosts(OperationsLeft& costs, OperationsLeft& foreseenCosts) {
  Batch batch(*_inventory);
  batch.Take(
      costs, [](std::int64_t amount) { return AmountDeltas{.sync = -amount}; },
      [](InstancesModification& modification, const std::string& instanceId, const Json& customData) {
        return modification.Remove(instanceId, customData);
      });
  // Of the instances, only those are still there that weren't confirmed.
  batch.Take(
      foreseenCosts, [](std::int64_t amount) { return AmountDeltas{.foresee = amount}; },
      [](InstancesModification& modification, const std::string& instanceId, const Json&) {
        // In the reverse order, a confirmed instance would first return to the foreseen list and
        // be reported as added. The foreseen cost counts as handled even when there is nothing to
        // restore.
        modification.ForeseeRemove(instanceId, false);
        return true;
      });
  batch.Apply();
}

// A reward of 5 adds 5 to the synchronised amount and takes 5 from the acknowledged delta, which
// AcknowledgeRewards() later gives back.
void EconomyOperationHandler::ApplyRewards(OperationsLeft& rewards) {
  Batch batch(*_inventory);
  batch.Take(
      rewards, [](std::int64_t amount) { return AmountDeltas{.sync = amount, .acknowledge = -amount}; },
      [](InstancesModification& modification, const std::string& instanceId, const Json& customData) {
        modification.AddOrUpdate(instanceId, customData, true);
        return true;
      });
  batch.Apply();
}

void EconomyOperationHandler::AcknowledgeRewards(OperationsLeft& rewards) {
  Batch batch(*_inventory);
  batch.Take(
      rewards, [](std::int64_t amount) { return AmountDeltas{.acknowledge = amount}; },
      [](InstancesModification& modification, const std::string& instanceId, const Json&) {
        // An instance that is already acknowledged counts as handled; one that the player doesn't
        // have leaves its reward in the list.
        return modification.AcknowledgeAdd(instanceId);
      });
  batch.Apply();
}

std::optional<bool> EconomyOperationHandler::HasSufficientAmounts(Economy::Temporality temporality,
                                                                  OperationsLeft& costs,
                                                                  std::vector<Economy::Cost>* missingCosts) {
  Economy::Affordability affordability(temporality, missingCosts);
  Map<OperationsLeft> costsOfItems;  // in their order, in which the player reads what is missing
  std::erase_if(costs, [&](const Operation* cost) {
    if (cost->GetItemType() != Economy::ItemType::Inventory) return false;
    const auto item = _inventory->GetItem(cost->GetItemId());
    const auto id = InstanceId::TryParse(cost->GetItemId());
    // An instance that isn't found is unknown while its item hasn't been fetched, and missing
    // afterwards. A cost without an amount is missing in either case.
    const auto instanciable = id ? _inventory->GetInstanciableItem(id->instanciableId) : nullptr;
    // Costs of a basic item wait until the loop ends: 3 and 4 of one item must be checked
    // together, since an amount of 5 would cover either of them alone.
    if (std::dynamic_pointer_cast<BasicInventoryItem>(item) && cost->GetAmount())
      costsOfItems[item->GetId()].push_back(cost);
    else if (id && item && cost->GetAmount())
      affordability.Check(item->GetAmount(), {&cost, 1});
    else if (instanciable && cost->GetAmount() && !instanciable->GetAmount().IsFetched())
      affordability.AddUnknown();
    else
      affordability.AddMissing(*cost);
    return true;
  });
  for (const auto& [id, all] : costsOfItems) affordability.Check(_inventory->GetItem(id)->GetAmount(), all);
  return affordability.GetAnswer();
}

}  // namespace Aldoran::Vantor::Inventory
