#pragma once
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/RedeemableCodes.h"

namespace Aldoran::Vantor::API::Models {

// Creates coupons for players.
struct CouponPost {
  List<Text> userIds;
  Text itemId;
  Text itemIds;
  std::optional<std::int32_t> expiration;
  std::optional<std::int32_t> count;
  Text variant;
};

struct CreateCoupon {
  Text couponId;
  Text objectId;
};

struct GetCoupon {
  Text objectId;
  List<Text> userIds;
};

struct GetRedeemableCodeResponse {
  Text codeId;
  Json content;
  std::optional<bool> isGlobal;
  std::optional<std::int64_t> redeemedCount;
  std::optional<std::int64_t> startTimestamp;
};

// The id of a code.
struct CreateRedeemableCodeResponse {
  Text codeId;
};

// Creates redeemable codes, one or a batch.
struct CreateRedeemableCodeBody {
  List<Reward> rewards;
  List<Text> platforms;
  Text codeId;
  std::optional<bool> useBatchMode;
  std::optional<std::int32_t> rewardQty;
  std::optional<bool> isUsePerCodeUnlimited;
  Json currentSelectedItem;
  Text batchName;
  std::optional<bool> isEnabled;
  std::optional<std::int64_t> startTimestamp;
  std::optional<std::int64_t> endTimestamp;
  std::optional<std::int64_t> usesPerCode;
  std::optional<std::int64_t> qty;
};

// A redeemable code with its rewards.
struct RedeemableCodeV2 {
  List<Reward> rewards;
  Text codeId;
  Text batchName;
  std::optional<std::int64_t> startTimestamp;
  std::optional<std::int64_t> expiration;
  Text count;
};

struct CreateRedeemableCodeResponseV2 {
  List<RedeemableCodeV2> items;
};

struct RedeemableCodeRewardItem {
  Text id;
  Text type;
  float amount = 0;
  Json itemSpecificData;
};

struct RedeemableCodeUpdateOneBody {
  Text batchName;
  std::optional<std::int64_t> startTimestamp;
  std::optional<std::int64_t> endTimestamp;
  std::optional<float> usesPerCode;
  List<RedeemableCodeRewardItem> rewards;
  List<Text> platforms;
  std::optional<bool> isEnabled;
};

// One code in detail.
struct RedeemableCodeEntityResponse {
  Text codeId;
  Text batchId;
  Text batchName;
  std::int64_t startTimestamp = 0;
  std::int64_t endTimestamp = 0;
  std::int64_t generationTimestamp = 0;
  float remainingUses = 0;
  List<RedeemableCodeRewardItem> rewards;
  List<Text> platforms;
  Text status;
  float count = 0;
  bool isUnlimitedUses = false;
};

// Enables, disables or deletes several codes.
struct RedeemableCodesMassActionBody {
  List<Text> codeIds;
  Text op;
};

struct RedeemableCodeBatchNames {
  Text batchName;
  Text batchId;
};

struct ManagementGetRedeemableCodeBatchesResponse {
  List<RedeemableCodeBatchNames> items;
  std::int64_t total = 0;
};

struct ManagementGetAllRedeemableCodeOfBatchResponse {
  List<RedeemableCode> items;
  std::int64_t total = 0;
};

struct ManagementGetAllRedeemableCodeResponse {
  List<RedeemableCodeV2> items;
  std::int64_t total = 0;
  Text startAfter;
};

}  // namespace Aldoran::Vantor::API::Models
