#pragma once
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/Purchases.h"

namespace Aldoran::Vantor::API::Models {

struct OfferTier {
  std::int64_t startTimestamp = 0;
};

// A store offer as the player sees it: its current tier and purchase limit state.
struct Offer {
  Text id;
  std::int32_t tierIndex = 0;
  List<OfferTier> tiers;
  std::int32_t purchaseLimitAmount = 0;
  std::optional<std::int64_t> purchaseLimitTimestamp;
  Json gameEventTriggers;
};

// What an operation granted.
struct RewardResponse {
  List<UpdateWallet> updatedWallet;
  List<Inventory> updatedInventory;
  List<ReceivedReward> receivedRewardList;
  Json receivedRewards;
};

// What an operation charged.
struct CostResponse {
  List<Reward> processedCosts;
};

// The result of buying an offer with currencies.
struct OfferPurchaseResponse {
  Shared<Offer> offer;
  Shared<RewardResponse> added;
  Shared<CostResponse> deducted;
};

// The result of buying an offer with real money: the offer result and the purchase data together.
struct PremiumOfferPurchaseResponse {
  Shared<Offer> offer;
  Shared<RewardResponse> added;
  Shared<CostResponse> deducted;
  Text playerId;
  Text objectId;
  std::int64_t quantity = 0;
  Json store;
  List<Json> wallet;
  List<CostItem> costs;
  List<ReceivedReward> receivedRewards;
  Shared<PurchaseRemaining> remainingPurchaseCap;
};

}  // namespace Aldoran::Vantor::API::Models
