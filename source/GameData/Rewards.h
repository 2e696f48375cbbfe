#pragma once
#include "GameData/Requirements.h"
#include "engine/reflection/Members.h"

namespace DataModels {

// A price or a gain. The type decides what the id names:
//
//   currency, walletTier    a currency; the amount of a walletTier is the number of its tiers
//   character, inventory    a character, an item
//   collection, lootTable   a reward collection, a loot table that the backend rolls
//   calendar                a welcome-back calendar
//   level                   "Sanctuary" or a mastery
//   leaderboard, xp
//   ad, offerwall           costs that are paid by watching an advert or through the offer wall
//   Gacha, Shard, Item, Effect, HeroAbility, CompanionAbility, HeroAndCompanionAbility, Blueprint
//                           what is picked up in a mission
struct Cost {
  Text id;
  std::int32_t amount = 0;
  Text type;
};

// Further data of a reward: for its use in a mission, and for showing it.
struct RewardMetaData {
  Text groupId = "";         // The source: a reward collection, a loot table, or a group of currencies.
  Text groupUniqueId = "";   // Identifies one instance of that group, such as one dropped crate.
  Text rewardUniqueId = "";  // The client reports it when the mission ends.
  Text objectiveId = "";
  List<Requirement> requirements;  // Unless these are met, the reward is neither shown nor given.
};

struct Reward : Cost {
  RewardMetaData itemSpecificData;
  using Fields = reflect::Derived<Cost, &Reward::itemSpecificData>;
};

// A price or a gain that grows.
struct ProgressionCost {
  Text id;     // Like the id of a Cost.
  Text type;   // Like the type of a Cost.
  Text value;  // A whole number, or the id of a formula whose result is rounded. A price is never negative.
  Text progressionType;  // The scaling value with which the formula is computed.
  Unlock unlock;
};

struct ProgressionReward : ProgressionCost {
  RewardMetaData itemSpecificData;
  using Fields = reflect::Derived<ProgressionCost, &ProgressionReward::itemSpecificData>;
};

struct DefaultReward {  // No content document contains these yet.
  Text maxValue;
  Text type;
  float amount = 0;
  Text contentId;
};

struct CostList {
  List<Cost> costs;
};
struct ProgressionCostList {
  List<ProgressionCost> progressionCosts;
};
struct ProgressionRewardList {
  List<ProgressionReward> progressionRewards;
};

// Rewards that are given together.
struct RewardCollection {
  Text id;
  Text type;  // "gacha" for a crate that is opened, "collection" for a plain bundle.
  List<Reward> rewards;
  Text crateType;    // The template of the crate.
  Text sceneToLoad;  // Played when the crate is opened.

  bool IsGacha() const { return type == "gacha"; }
};

}  // namespace DataModels
