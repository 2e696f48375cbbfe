#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Tessarin {
namespace Models = Aldoran::Vantor::API::Models;

// The present state of a store offer for this player. Times are Unix seconds.
struct StoreOfferTierStateData {
  std::int64_t startTimestamp = 0;
};
struct StoreOfferStateData {
  Text id;
  std::int32_t tierIndex = 0;
  std::int32_t purchaseLimitAmount = 0;
  std::optional<std::int64_t> purchaseLimitTimestamp;
  List<StoreOfferTierStateData> tiers;
};
struct StoreOfferData {
  Text id;
  StoreOfferStateData offer;
  List<Models::ReceivedReward> rewards;
};

// A purchase with real money that was started and has not ended yet.
struct StorePurchaseAttemptData {
  Text productId;
  Text offerId;
  std::int32_t offerTier = 0;
};

}  // namespace Tessarin
