#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// A currency granted when an item is consumed.
struct CatalogConsumptionCurrenciesList {
  Text currencyId;
  std::int32_t quantity = 0;
};

// A loot table drawn when an item is consumed.
struct CatalogConsumptionLootItemsList {
  Text lootTableId;
  std::int32_t quantity = 0;
};

// Rewards granted repeatedly, with the inbox message that carries them.
struct CatalogConsumptionRecurring {
  Text messageTitle;
  Text messageBody;
  List<Text> tag;
  std::optional<std::int32_t> secondsUntilExpiry;
  std::optional<std::int32_t> secondsAfterReadUntilExpiry;
  std::optional<std::int32_t> startDelay;
  std::int32_t repeatDelay = 0;
  std::int32_t repeatTimes = 0;
  List<ReceivedReward> rewardList;
};

// A price in one currency.
struct CatalogCost {
  Text currencyId;
  std::int32_t price = 0;
};

// A price in one currency.
struct FacebookOpenGraphPrice {
  Text amount;
  Text currency;
};

// Product properties of a Facebook payment.
struct FacebookOpenGraphPayment {
  Text title;
  Text imageUrl;
  Text description;
  List<FacebookOpenGraphPrice> prices;
  Text pluralTitle;
};

// A product of the item in one real-money store.
struct CatalogPremiumStoreRef {
  Text platformId;  // See StoreId.
  Text productId;
  Shared<FacebookOpenGraphPayment> productProps;
};

// A price during an event.
struct CatalogEventCostList {
  Text name;
  Text promotionStartDate;
  Text startDate;
  Text endDate;
  List<CatalogCost> cost;
  List<CatalogPremiumStoreRef> premiumStoreRef;
  Json assets;
  Json gameSpecificData;
};

// An alternative price by key.
struct CatalogAlternativeCostList {
  Text key;
  List<CatalogCost> cost;
};

// Product properties of a Facebook subscription.
struct FacebookOpenGraphSubscription {
  Text title;
  Text imageUrl;
  Text description;
  List<FacebookOpenGraphPrice> prices;
  Text trialDuration;
  Text billingPeriod;
};

// The subscription product ids per store.
struct CatalogPremiumSubscriptionStore {
  Text ios;
  Text android;
  Text amazon;
  Shared<FacebookOpenGraphSubscription> facebook;
};

// The subscription products of an item.
struct CatalogPremiumSubscription {
  Text claimInterval;
  Shared<CatalogPremiumSubscriptionStore> storeRef;
};

// How often an item may be bought.
struct CatalogPurchaseCap {
  std::int64_t limit = 0;  // Purchases allowed.
  std::optional<std::int64_t> cooldown;
  std::optional<std::int64_t> initialRecurrenceDate;
};

// A catalogue item: how it is consumed, its costs, its premium products and limits.
struct Item {
  Text id;
  List<Text> categories;
  std::optional<bool> consumable;
  List<CatalogConsumptionCurrenciesList> consumptionCurrenciesList;
  List<Inventory> consumptionObjectList;
  List<CatalogConsumptionLootItemsList> consumptionLootItemsList;
  List<CatalogConsumptionRecurring> consumptionRecurring;
  List<ReceivedReward> consumptionReward;
  List<CatalogCost> defaultCost;
  std::optional<bool> destroy;
  Text displayName;
  List<CatalogEventCostList> eventCostList;
  List<CatalogAlternativeCostList> alternativeCostList;
  std::optional<bool> forInternalUse;
  std::optional<bool> hideIfNotInEventCost;
  Json assets;
  std::optional<std::int32_t> initialQuantity;
  Json metaData;
  bool nonSecure = false;
  std::optional<bool> premium;
  List<CatalogPremiumStoreRef> premiumStoreRef;
  Shared<CatalogPremiumSubscription> premiumSubscription;
  bool purchasable = false;
  Shared<CatalogPurchaseCap> purchaseCap;
  Json recipes;
  Json initialCustomData;
  bool unique = false;
};

// The item catalogue to store.
struct Catalog {
  List<Item> catalog;
};

}  // namespace Aldoran::Vantor::API::Models
