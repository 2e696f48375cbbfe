/*
 * Turns catalog, cost, reward and purchase payloads into economy operations. The collector picks a
 * factory by the type of the payload and passes itself in. Simple payloads give one cost or
 * reward, while a purchase hands its parts back to the collector, which looks up the factory for
 * each. Whatever a factory passes to Add is still dropped if the collector expects the other type.
 */
#include "framework/Vantor/Economy/Factories/APIModelFactories.h"

#include "engine/reflection/Class.h"
#include "framework/Vantor/API/Models/Catalog.h"
#include "framework/Vantor/API/Models/ItemType.h"
#include "framework/Vantor/API/Models/Purchases.h"

// Factories for payloads that state by themselves which operations they are.
namespace Aldoran::Vantor::Economy {

namespace Models = API::Models;

// Unknown stands for each type string that none of the three checks accepts, and makes the callers
// below turn to AddCustomOperations.
static ItemType GetItemType(const Text& type) {
  if (Models::ItemType::IsCurrency(type)) return ItemType::Currency;
  if (Models::ItemType::IsInventory(type)) return ItemType::Inventory;
  if (Models::ItemType::IsCurrencyTier(type)) return ItemType::CurrencyTier;
  return ItemType::Unknown;
}

class APIModelCatalogConsumptionCurrenciesListFactory final
    : public BaseOperationFactory<Models::CatalogConsumptionCurrenciesList> {
  void AddOperations(const Models::CatalogConsumptionCurrenciesList& data,
                     OperationCollector& operations) const override {
    operations.Add(Reward(ItemType::Currency, data.currencyId, data.quantity));
  }
};

class APIModelCatalogCostFactory final : public BaseOperationFactory<Models::CatalogCost> {
  void AddOperations(const Models::CatalogCost& data, OperationCollector& operations) const override {
    operations.Add(Cost(ItemType::Currency, data.currencyId, data.price));
  }
};

void APIModelCostItemFactory::AddOperations(const Models::CostItem& data,
                                            OperationCollector& operations) const {
  const ItemType type = GetItemType(data.type);
  // The hook does nothing in this class, so a cost of an unrecognised type leaves no trace unless
  // a derived class handles it.
  if (type == ItemType::Unknown) return AddCustomOperations(data, operations);
  operations.Add(Cost(type, data.id, operations.ConvertAmount(data.amount)));
}

void APIModelReceivedRewardFactory::AddOperations(const Models::ReceivedReward& data,
                                                  OperationCollector& operations) const {
  const ItemType type = GetItemType(data.type);
  if (type == ItemType::Unknown) return AddCustomOperations(data, operations);
  // Only inventory items carry data of their own. For the other types the null Json makes the
  // operation report that it has no item data.
  const Json custom = type == ItemType::Inventory ? data.itemSpecificData : Json();
  operations.Add(
      Reward(type, data.id, data.amount, {.gameSpecific = data.gameSpecificData, .itemCustom = custom}));
}

void APIModelRewardFactory::AddOperations(const Models::Reward& data, OperationCollector& operations) const {
  const ItemType type = GetItemType(data.type);
  if (type == ItemType::Unknown) return AddCustomOperations(data, operations);
  // Unlike a ReceivedReward, this payload can become a cost: if the collector accepts both types,
  // an amount of -5 gives a Cost of 5.
  operations.AddChange(type, data.id, data.amount);
}

template <class TPurchase>
class APIModelPurchaseFactory : public BaseOperationFactory<TPurchase> {
  void AddOperations(const TPurchase& purchase, OperationCollector& operations) const final {
    // A purchase without data adds nothing. Its lists go through the collector, so a game's own
    // factory for CostItem or ReceivedReward also applies inside purchases.
    if (!purchase.data) return;
    operations.AddFrom(purchase.data->costs);
    operations.AddFrom(purchase.data->receivedRewards);
  }
};
// A factory reports exactly one payload type, its template argument, so each kind of purchase
// needs its own class although the work is the same.
class APIModelPurchaseOperationFactory final : public APIModelPurchaseFactory<Models::Purchase> {};
class APIModelPurchaseWithConsumeOperationFactory final
    : public APIModelPurchaseFactory<Models::PurchaseWithConsume> {};

}  // namespace Aldoran::Vantor::Economy

template struct reflect::Class<Aldoran::Vantor::Economy::APIModelCatalogConsumptionCurrenciesListFactory>;
template struct reflect::Class<Aldoran::Vantor::Economy::APIModelCatalogCostFactory>;
template struct reflect::Class<Aldoran::Vantor::Economy::APIModelCostItemFactory>;
template struct reflect::Class<Aldoran::Vantor::Economy::APIModelReceivedRewardFactory>;
template struct reflect::Class<Aldoran::Vantor::Economy::APIModelRewardFactory>;
template struct reflect::Class<Aldoran::Vantor::Economy::APIModelPurchaseOperationFactory>;
template struct reflect::Class<Aldoran::Vantor::Economy::APIModelPurchaseWithConsumeOperationFactory>;
// This class is defined wholly in the header, so only its instantiation stands here.
template struct reflect::Class<Aldoran::Vantor::Economy::APIModelWalletEntryFactory>;
