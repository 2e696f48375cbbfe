#pragma once
#include <limits>

#include "GameData/Id.h"

namespace DataModels {

struct ProgressionCostList;
struct ProgressionRewardList;

// A range of levels with the same costs and rewards.
struct XpProgression {
  Text id;
  std::int32_t requiredRank = 0;  // The rank that a character needs for these levels.
  std::int32_t minLevel = 0;      // The level that a character needs to rise to that rank.
  std::int32_t maxLevel = std::numeric_limits<std::int32_t>::max();  // 0 means without end.
  Id<ProgressionCostList> progressionCostsArrayId;
  Id<ProgressionRewardList> progressionRewardsArrayId = "";
};

// The levels of a character, a mastery or the player, in ascending order.
struct XpProgressionList {
  List<XpProgression> xpProgressions;

  // Returns the range in which a level lies. The second function returns the range with the price of the next
  // level, and ignores a range without end. Null when there is none.
  const XpProgression* TryGetProgression(std::int32_t level) const;
  const XpProgression* TryGetCostProgression(std::int32_t level) const;

  // Returns the highest level that a character can have at a rank.
  std::int32_t GetMaxLevel(std::int32_t rank) const;
  // Returns the level that a character needs to rise to a rank; -1 when there is no such rank.
  std::int32_t GetMinLevel(std::int32_t rank) const;
};

struct Rank {
  Text id;
  std::int32_t maxRank = 0;
  Id<ProgressionCostList> progressionCostsArrayId;
  Id<ProgressionRewardList> progressionRewardsArrayId = "";
};

}  // namespace DataModels
