#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// An amount of a currency or item after an operation.
struct RewardResponseItem {
  Text id;
  std::int32_t amount = 0;
  Text type;  // See ItemType.
};

// What redeeming a code granted.
struct RedeemedCodeResponse {
  List<RewardResponseItem> updatedInventory;
  List<RewardResponseItem> updatedWallet;
  List<ReceivedReward> receivedRewardList;
  Json receivedRewards;
};

// A redeemable code and its content.
struct RedeemableCode {
  Text content;
  Text codeId;
  Text batchId;
  Text batchName;
  std::optional<std::int64_t> startTimestamp;
  std::optional<std::int64_t> expiration;
  Text count;
};

}  // namespace Aldoran::Vantor::API::Models
