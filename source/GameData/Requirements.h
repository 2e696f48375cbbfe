#pragma once
#include <limits>

#include "GameData/Id.h"

namespace DataModels {

// A condition on the player's state. Many records have a list of them; an empty list is always met.
//
//   PlayerLevel                          level
//   MissionCompleted                     mission
//   DifficultyCompleted, …NotCompleted   difficulty
//   HeroOwned, DinoOwned                 character
//   DinoAmount                           count
//   MinBalance, MaxBalance               currency, amount
//   ActiveSubscription                   subscription
//   HeroMinLevel, DinoMinLevel           level, character
//   HeroMinRank, …MaxRank, …Rank         rank, character           (Dino… likewise)
//   HeroMinPower, DinoMinPower           power, character
//   DinoMinRarity                        rarity, character
//   DinoSynergy                          synergy, character
//   AlwaysTrue, AlwaysFalse
//
// When the character in the last place is left out, any owned one counts. An unknown type is never met.
struct Requirement {
  Text id;
  Text operator_;  // Either "AND" or "OR". It joins this condition with the result of those before it.
  Text type;
  Text requirementFailedLocKey = "";
  List<Text> values;
};

// The range of a scaling value in which the record applies. The scaling values are "Level", "Rank",
// "Mastery", "MissionCount", "DifficultyCount" and "Equipment01Level" to "Equipment10Level"; any other one is
// 0. So an Unlock that a document leaves out always applies.
struct Unlock {
  Text type;
  std::int32_t minValue = 0;
  std::int32_t maxValue = std::numeric_limits<std::int32_t>::max();

  bool Contains(std::int32_t value) const { return minValue <= value && value <= maxValue; }
};

// A condition that is checked during a fight.
struct Condition {
  Text id;
  Text target;     // "sourceTag", "targetHpRatio", "random", "missionFaction" …
  Text operator_;  // "has", "hasNot", "above", "below" or "equal".
  bool isProgressive = false;
  Text progressionType;  // The scaling value with which a formula is computed.
  Text value;            // A tag, a faction or a number; for a progressive value, the id of a formula.
};

}  // namespace DataModels
