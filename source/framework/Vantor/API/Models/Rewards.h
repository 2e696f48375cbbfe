#pragma once

namespace Aldoran::Vantor::API::Models {

// A reward of a retention calendar.
struct RetentionReward {
  Text id;
  std::int64_t amount = 0;
  Text type;
};

// The ids of the calendars open now.
struct ActiveRetentionRewardCalendarsResponse {
  List<Text> activeCalendars;
};

// The player's state in one calendar.
struct RetentionRewardCalendarStateResponse {
  std::int32_t lastClaimedIndex = 0;
  std::int64_t nextClaimTime = 0;
};

// The player's referral state.
struct ReferralInfo {
  Text referrerId;
  std::int64_t rewardCapExpiration = 0;
  std::int32_t rewardCapUsage = 0;
};

}  // namespace Aldoran::Vantor::API::Models
