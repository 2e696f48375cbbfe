#pragma once
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/Inventories.h"

namespace Aldoran::Vantor::API::Models {

// An amount of one currency.
struct CurrencyIdentifier {
  Text currencyId;
  std::int32_t amount = 0;
};

// Buys a quantity of a catalogue item with currencies.
struct PurchasePost {
  std::int64_t wantedQuantity = 0;
  Text currencyType;
  Text currencyGroup;
  List<CurrencyIdentifier> expectedClientPrice;  // What the player saw, for each currency.
};

// How many more of an item may be bought before its cap.
struct PurchaseRemaining {
  Text itemId;
  std::int64_t remaining = 0;
  std::int64_t count = 0;
  std::optional<std::int64_t> expireAt;
};

// What a purchase bought and cost.
struct PurchaseData {
  Text playerId;
  Text objectId;
  std::int64_t quantity = 0;
  Json store;
  List<Json> wallet;
  List<CostItem> costs;
  List<ReceivedReward> receivedRewards;
  Shared<PurchaseRemaining> remainingPurchaseCap;
};

// The result of a purchase.
struct Purchase {
  std::optional<std::int64_t> code;  // Above 399: refused, for the reason in message.
  Text message;
  Shared<PurchaseData> data;
};

// What a purchase with consumption bought, cost and produced.
struct PurchaseWithConsumeData {
  Shared<InventoryTriggerResults> triggerResults;
  List<Inventory> inventory;
  List<ConsumeWalletEntry> currency;
  List<ReceivedReward> receivedRewards;
  List<WalletEntry> wallet;
  List<CostItem> costs;
  Shared<PurchaseRemaining> remainingPurchaseCap;
};

// The result of a purchase whose item is consumed at once.
struct PurchaseWithConsume {
  std::optional<std::int64_t> code;  // Above 399: refused, for the reason in message.
  Text message;
  Shared<PurchaseWithConsumeData> data;
};

// The purchase caps of the items asked for.
struct PurchaseRemainingList {
  List<PurchaseRemaining> list;
};

struct PurchaseStatus {
  Text itemId;
  std::int64_t count = 0;
  std::int64_t expireAt = 0;
};

// The purchase counts of the player's items.
struct PurchaseStatusList {
  List<PurchaseStatus> list;
};

// The proof of payment. Which members are filled depends on the store; the others stay absent.
struct PremiumPurchasePostOptions {
  Text data;       // Google Play: the purchase's JSON.
  Text signature;  // Google Play: of data.
  Text receipt;
  Text amazonCustomerId;
  Text entitlement;                   // PlayStation.
  std::optional<float> service;       // PlayStation.
  std::optional<std::int64_t> count;  // PlayStation.
  Text psnCode;                       // PlayStation.
  Text transactionId;
  Text nsaId;       // Nintendo.
  Text nsaIdToken;  // Nintendo.
  Text stadiaPlayerId;
  Text stadiaPlayerToken;
  Text productId;
  Text ownershipToken;
};

// Buys an item with real money: the store's proof of payment and the price that the player saw.
struct PremiumPurchasePost {
  std::optional<std::int64_t> oldQuantity;
  std::optional<std::int64_t> wantedQuantity;
  Shared<PremiumPurchasePostOptions> options;
  Text storeProvider;  // See StoreId.
  Text analyticsUserId;
  std::optional<std::int32_t> userLocalPrice;  // In the player's currency.
  Text rawLocalPrice;                          // As the store shows it.
  Text userLocalCurrency;
  Text customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

// What a real-money purchase with consumption produced.
struct PremiumPurchaseWithConsumeData {
  Shared<InventoryTriggerResults> triggerResults;
  List<Inventory> inventory;
  List<ConsumeWalletEntry> currency;
  List<ReceivedReward> receivedRewards;
  Shared<PurchaseRemaining> remainingPurchaseCap;
};

// The result of a real-money purchase whose item is consumed at once.
struct PremiumPurchaseWithConsume {
  std::optional<std::int64_t> code;  // Above 399: refused, for the reason in message.
  Text message;
  Shared<PremiumPurchaseWithConsumeData> data;
};

// The store's proof of a subscription payment.
struct SubscriptionPurchasePostOptions {
  Text packageName;
  Text receipt;
  Text amazonCustomerId;
};

// Buys a subscription with real money.
struct SubscriptionPurchasePost {
  Shared<SubscriptionPurchasePostOptions> options;
  Text storeProvider;  // See StoreId.
  Text analyticsUserId;
  std::optional<float> userLocalPrice;
  Text userLocalCurrency;
  Text customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

// The store side of a subscription.
struct SubscriptionDataStore {
  Text environment;
};

// The subscription bought.
struct SubscriptionData {
  Text playerId;
  Text objectId;
  std::int64_t quantity = 0;
  Shared<SubscriptionDataStore> store;
};

}  // namespace Aldoran::Vantor::API::Models
