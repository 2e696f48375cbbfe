#pragma once
#include "GameData/Requirements.h"
#include "engine/reflection/Members.h"

namespace DataModels {

// A price or a gain. What the id names depends on the type:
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

// What a reward needs within a mission and to be shown.
struct RewardMetaData {
  Text groupId = "";         // where it comes from: a reward collection, a loot table, a group of currencies
  Text groupUniqueId = "";   // of one instance of that group, such as one dropped crate
  Text rewardUniqueId = "";  // reported when the mission ends
  Text objectiveId = "";
  List<Requirement> requirements;  // Unless these are met, the reward is neither shown nor given.
};

struct Reward : Cost {
  RewardMetaData itemSpecificData;
  using Fields = reflect::Derived<Cost, &Reward::itemSpecificData>;
};

// A price or gain whose amount grows.
struct ProgressionCost {
  Text id;     // Like the id of a Cost.
  Text type;   // Like the type of a Cost.
  Text value;  // a whole number, or the id of a formula whose result is rounded; a price is never below 0
  Text progressionType;  // the scaling value that the formula is given
  Unlock unlock;
};

struct ProgressionReward : ProgressionCost {
  RewardMetaData itemSpecificData;
  using Fields = reflect::Derived<ProgressionCost, &ProgressionReward::itemSpecificData>;
};

struct DefaultReward {  // No content document holds these yet.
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
  Text type;  // "gacha" for a crate that is opened, "collection" for a plain bundle
  List<Reward> rewards;
  Text crateType;    // the crate template that shows it
  Text sceneToLoad;  // played when the crate is opened

  bool IsGacha() const { return type == "gacha"; }
};

}  // namespace DataModels
