#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// The player's progress in one achievement.
struct AchievementState {
  std::int32_t progress = 0;
  std::optional<std::int32_t> lastCompletedTier;
  std::optional<std::int32_t> lastClaimedTier;
};

// The player's progress in one achievement, with its id.
struct AchievementsState {
  Text achievementId;
  Shared<AchievementState> value;
};

// The player's progress in every achievement.
struct AchievementsStateList {
  List<AchievementsState> list;
};

// Adds progress to one achievement.
struct ContributeAchievement {
  std::int64_t progress = 0;
};

// Progress for one achievement.
struct ContributeMultipleAchievementList {
  Text achievementId;
  std::int32_t progress = 0;
};

// Adds progress to several achievements.
struct ContributeMultipleAchievement {
  List<ContributeMultipleAchievementList> list;
};

// An achievement that took the progress, with its state.
struct MultipleAchievementContributionResponseSuccess {
  Text achievementId;
  Shared<AchievementState> value;
};

// An achievement that refused the progress.
struct MultipleAchievementContributionResponseErrors {
  Text achievementId;
  Text reason;
};

// The result of a multiple contribution, per achievement.
struct MultipleAchievementContributionResponse {
  List<MultipleAchievementContributionResponseSuccess> success;
  List<MultipleAchievementContributionResponseErrors> errors;
};

// A currency amount granted.
struct ReceivedWalletReward {
  Text id;
  std::int32_t amount = 0;
};

// The result of claiming an achievement's rewards.
struct AchievementClaim {
  Shared<AchievementState> achievement;
  List<Inventory> updatedInventory;
  List<ReceivedWalletReward> updatedWallet;
  List<ReceivedReward> receivedRewardList;
  Json receivedRewards;
};

}  // namespace Aldoran::Vantor::API::Models
