#pragma once
#include "Data/Models/StoreOffers.h"
#include "GameData/Rewards.h"

namespace Tessarin {

struct StorePurchaseResult {
  bool Success = false;
  Text ErrorMessage;              // Only purchases with real money have one.
  std::int32_t ResponseCode = 0;  // The HTTP status when the backend has refused a purchase for currency.
  List<Models::ReceivedReward> ReceivedRewards;
  List<DataModels::Reward>
      Gachas;  // The crates among the offer's rewards. Whoever shows the purchase fills it.
};

// The result of buying several units at once.
struct StoreScaledPurchaseResult {
  bool Success = false;
  Text ErrorMessage;
  std::int32_t ResponseCode = 0;
  List<DataModels::Reward> ReceivedRewards;
};

}  // namespace Tessarin
