#pragma once
#include "framework/Vantor/API/Models/ActionQueues.h"
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/Consents.h"
#include "framework/Vantor/API/Models/Definitions.h"
#include "framework/Vantor/API/Models/Rewards.h"

namespace Aldoran::Vantor::API::Models {

struct LootItemRequirement {
  Text name;
  Text operator_;
  std::optional<float> value;
  std::optional<float> min;
  std::optional<float> max;
};

// One item of a loot table.
struct LootItem {
  Text id;
  Text type;
  Text category;
  std::int32_t value = 0;
  std::int32_t amount = 0;
  List<LootItemRequirement> requirements;
};

// A loot table: how it picks and its items.
struct LootTable {
  Text id;
  Text pickType;
  List<LootItem> lootItems;
};

// Loot tables to store.
struct LootTableList {
  List<LootTable> list;
};

struct LootTableIds {
  List<Text> list;
};

// Achievement definitions to store.
struct Achievements {
  List<Achievement> list;
};

struct ActionTypes {
  List<Text> types;
};

struct ActionQueueTypes {
  List<Text> types;
};

// Stores a player's action queue with its actions.
struct PutActionQueueForUseParam {
  Shared<ActionQueueInstance> actionQueueInstance;
  Shared<ActionInstanceList> actionInstancesList;
};

struct CounterCreationBody {
  Text id;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  std::optional<bool> secure;
  bool persistent = false;
  std::optional<std::int64_t> count;
  std::optional<std::int64_t> maximum;
};

struct CounterModificationBody {
  Text id;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  std::optional<std::int64_t> maximum;
  std::optional<std::int64_t> count;
};

// Where the score goes.
struct LeaderboardScoreOptions {
  Text segmentName;
};

// Sets a player's score.
struct LeaderboardScore {
  std::int32_t score = 0;
  Shared<LeaderboardScoreOptions> options;
};

// Leaderboard definitions to store.
struct BatchLeaderboardInfo {
  List<LeaderboardInfo> list;
};

// A consent definition as the administration stores it.
struct Consent {
  Text id;
  bool isRevocable = false;
  List<ConsentVersion> versions;
};

// A live event: its time window, assets, components and messages.
struct Event {
  Text id;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  Json assets;
  Json components;
  Shared<RewardsMessageData> messageUponStart;
  Shared<RewardsMessageData> messageUponEnd;
  Json gameSpecificData;
};

// Events to store.
struct EventUpsertInfo {
  List<Event> list;
};

// A happy hour: a recurring window of effects.
struct HappyHour {
  Text id;
  std::optional<std::int32_t> advancePromotionDelay;
  std::int64_t startDate = 0;
  std::int64_t endDate = 0;
  Json assets;
  std::int32_t duration = 0;
  std::optional<std::int32_t> repeatDelay;
  List<std::int32_t> repeatDelays;
  List<Json> effects;
};

struct HappyHourIds {
  List<Text> list;
};

// An objective of a scenario.
struct Objective {
  List<Reward> rewards;
  List<Reward> costs;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  List<Text> relatedObjectives;
  std::optional<std::int64_t> requiredProgress;
  std::optional<std::int64_t> achievementContribution;
  List<Json> objectives;
  Json gameSpecificData;
};

// A scenario: an achievement and its objectives.
struct ScenarioDefinition {
  Text id;
  Text achievementId;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  List<Objective> objectives;
};

// Rewards of a community goal by scope and rank.
struct CommunityGoalRewardCriteria {
  Text scope;
  std::int64_t rankThreshold = 0;
  Text objectId;
  Text message;
};

// A community goal: what is collected, up to which threshold, how often and for which rewards.
struct CommunityGoal {
  Text id;
  Text collectionResourceType;
  Text collectionResourceId;
  std::int64_t collectionResourceThreshold = 0;
  Text frequency;
  std::int64_t startDate = 0;
  std::optional<std::int64_t> endDate;
  List<CommunityGoalRewardCriteria> rewardCriterias;
};

struct CommunityGoalListItem {
  Text id;
};

struct CommunityGoalEntries {
  List<CommunityGoalListItem> list;
  Text nextPage;
};

// A retention reward calendar: its window, day rewards and claim type.
struct RetentionRewardCalendar {
  Text id;
  Text startDate;
  Text endDate;
  List<RetentionReward> rewards;
  Text claimType;
};

// Retention reward calendars to store.
struct RetentionRewardCalendars {
  List<RetentionRewardCalendar> list;
};

}  // namespace Aldoran::Vantor::API::Models
