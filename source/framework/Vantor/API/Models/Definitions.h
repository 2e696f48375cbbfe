#pragma once
#include "framework/Vantor/API/Models/Catalog.h"
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/Consents.h"

namespace Aldoran::Vantor::API::Models {

struct AchievementTier {
  Json gameSpecificData;
  std::int32_t nbRepetitions = 0;  // How many times the tier repeats.
  List<Reward> rewards;
};

// An achievement definition: its permission, how progress is saved, what happens at its end, its tiers and
// how their rewards reach the player.
struct Achievement {
  struct Permission {
    static constexpr std::string_view Public = "public";
    static constexpr std::string_view Private = "private";
  };
  struct ProgressionSaveStrategy {
    static constexpr std::string_view Increment = "increment";
    static constexpr std::string_view Set = "set";
    static constexpr std::string_view IncrementReset = "incrementReset";
    static constexpr std::string_view Reset = "reset";
  };
  struct EndStrategy {
    static constexpr std::string_view End = "end";
    static constexpr std::string_view Loop = "loop";
  };
  struct RewardsMode {
    static constexpr std::string_view Send = "send";
    static constexpr std::string_view Claim = "claim";
  };

  Text id;
  Text permission;
  Text progressionSaveStrategy;
  Text onAchievementEnd;  // See EndStrategy.
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  Json assets;
  std::optional<bool> resetOnComplete;
  List<AchievementTier> tiers;
  Text rewardsMode;
  Shared<RewardsMessageData> rewardsMessageData;
  Json gameSpecificData;
};

// A consent definition: a consent that the player answers, whether the answer can be withdrawn, and the
// versions of its text.
struct ConsentDefinition {
  Text id;
  bool isRevocable = false;
  List<ConsentVersion> versions;
};

// How many objectives to draw from one set.
struct DailyObjectiveSelectorParam {
  Text set;
  std::int64_t amount = 0;
};

// How daily objectives are refreshed and selected.
struct DailyObjectiveConfiguration {
  List<CostItem> refreshCosts;
  List<DailyObjectiveSelectorParam> selectorParams;
};

struct DailyObjectiveDefinition {
  struct CompletionStatus {
    static constexpr std::string_view Pending = "pending";
    static constexpr std::string_view Completed = "completed";
    static constexpr std::string_view Claimed = "claimed";
  };
  struct GoalType {
    static constexpr std::string_view Counter = "counter";
  };

  Text id;
  Text set;
  Json completion;
  List<Reward> rewards;
  Json gameSpecificData;
};

// Rewards for reaching a threshold.
struct RewardsCriteria {
  std::optional<std::int64_t> threshold;
  List<ReceivedReward> rewards;
};

// How a leaderboard's entries are split into segments.
struct LeaderboardSegment {
  std::int32_t maxUsers = 0;
  std::optional<std::int32_t> nbReservedSpot;
  List<Text> names;
};

// How a leaderboard refreshes.
struct LeaderboardRefreshSetting {
  std::int32_t duration = 0;
  std::optional<std::int32_t> cooldown;
};

// A leaderboard definition: ordering, recording mode, who may post, its time window, rewards and
// segmentation.
struct LeaderboardInfo {
  struct Order {
    static constexpr std::string_view Descending = "descending";
    static constexpr std::string_view Ascending = "ascending";
  };
  struct RecordingMode {
    static constexpr std::string_view Scoreboard = "scoreboard";
    static constexpr std::string_view Leaderboard = "leaderboard";
    static constexpr std::string_view Incremental = "incremental";
  };
  struct Permission {
    static constexpr std::string_view Public = "public";
    static constexpr std::string_view Private = "private";
  };
  struct PostOnly {
    static constexpr std::string_view Guild = "guild";
    static constexpr std::string_view User = "user";
  };
  struct RewardsMode {
    static constexpr std::string_view Send = "send";
    static constexpr std::string_view Claim = "claim";
  };

  Text id;
  Text name;
  Text description;
  Text order;
  Text recordingMode;
  Text permission;
  Text postOnly;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  std::optional<std::int64_t> expireAt;
  Json assets;
  Text rewardsMode;
  Shared<RewardsMessageData> rewardsMessageData;
  List<ReceivedReward> defaultRewards;
  List<RewardsCriteria> rewardsCriteria;
  Json gameSpecificData;
  Shared<LeaderboardSegment> segment;
  Shared<LeaderboardRefreshSetting> refreshSetting;
};

// The referral programme's configuration and reward tiers.
struct ReferralContent {
  // Limits of the referral programme.
  struct Config {
    std::optional<bool> referrerReplacement;
    std::optional<std::int32_t> referralRewardCap;
    std::optional<std::int32_t> referralRewardCapExpiration;
    Json customData;
  };
  struct RewardTier {
    Text id;
    List<ReceivedReward> rewards;
  };

  Config config;
  List<RewardTier> referrerReward;
  List<RewardTier> refereeReward;
};

// How often an offer may be bought.
struct StoreOfferPurchaseLimit {
  bool enabled = false;
  std::int64_t amount = 0;  // Purchases allowed.
  std::int64_t cooldown = 0;
};

// How long a tier stays on offer.
struct StoreOfferTimeLimit {
  bool enabled = false;
  std::int64_t duration = 0;
};

struct StoreOfferEventTriggerRule {
  Text id;
  Text eventType;
};

// The events that bring a tier on offer.
struct StoreOfferEventTriggers {
  bool enabled = false;
  List<StoreOfferEventTriggerRule> rules;
};

struct StoreOfferTier {
  Shared<StoreOfferTimeLimit> timeLimit;
  Shared<StoreOfferEventTriggers> eventTriggers;
  List<CostItem> costs;
  List<Reward> rewards;
  List<CatalogPremiumStoreRef> premiumStoreRef;
  Json gameSpecificData;
};

// A store offer definition: whether it is on, its time window, its purchase limit and its tiers.
struct StoreOfferDefinition {
  Text id;
  bool enabled = false;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  Shared<StoreOfferPurchaseLimit> purchaseLimit;
  List<StoreOfferTier> tiers;
};

}  // namespace Aldoran::Vantor::API::Models
