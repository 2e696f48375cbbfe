#pragma once
#include "Data/Models/StoreOffers.h"
#include "GameData/Rewards.h"

namespace Tessarin {

struct StorePurchaseResult {
  bool Success = false;
  Text ErrorMessage;  // Set only for purchases with real money.
  // The HTTP status with which the backend has refused a purchase with currency.
  std::int32_t ResponseCode = 0;
  bool IsOutcomeUnknown = false;  // The backend has not said whether it has carried the purchase out.
  bool IsPaid = false;            // The player has paid real money. What he has bought comes later.
  bool IsReceiptRefused = false;  // He has paid, and the backend doesn't accept the payment.
  List<Models::ReceivedReward> ReceivedRewards;
  // The crates among the offer's rewards. The code that shows the purchase fills this list.
  List<DataModels::Reward> Gachas;
};

// The result of buying several units at once.
struct StoreScaledPurchaseResult {
  bool Success = false;
  Text ErrorMessage;
  std::int32_t ResponseCode = 0;
  bool IsOutcomeUnknown = false;
  List<DataModels::Reward> ReceivedRewards;
};

}  // namespace Tessarin
