#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// Puts a listing of items up for sale.
struct MarketplaceAddRequest {
  Text catalogItemId;
  Text sellerId;
  std::int64_t quantity = 0;
  std::int32_t batchSize = 0;
  List<Reward> price;
  Text endDate;
  Json gameSpecificData;
};

// A listing on sale.
struct MarketplaceItem {
  Text sellerId;
  Text lotId;
  Text catalogItemId;
  std::int64_t startDate = 0;
  std::int64_t endDate = 0;
  std::int64_t quantitySold = 0;
  std::int64_t quantityLeft = 0;
  List<Reward> price;
  List<Reward> items;
  Json gameSpecificData;
};

struct MarketplaceAddResponse {
  List<Reward> processedCosts;
  List<UpdateWallet> updatedWallet;
  List<Inventory> updatedInventory;
  Shared<MarketplaceItem> lot;
};

// Buys a quantity from a listing.
struct MarketplaceBuyRequest {
  Text lotId;
  Text sellerId;
  std::int64_t quantity = 0;
};

struct MarketplaceBuyResponse {
  List<Reward> processedCosts;
  List<UpdateWallet> updatedWallet;
  List<Inventory> updatedInventory;
  List<ReceivedReward> receivedRewardList;
  Json receivedRewards;
};

struct MarketplaceCollectResponse {
  Shared<MarketplaceItem> lotRemoved;
  List<UpdateWallet> updatedWallet;
  List<Inventory> updatedInventory;
  List<ReceivedReward> receivedRewardList;
  Json receivedRewards;
};

// One page of listings.
struct MarketplaceSearchResponse {
  List<MarketplaceItem> list;
  std::int64_t total = 0;
  std::int32_t nextPage = 0;
};

}  // namespace Aldoran::Vantor::API::Models
