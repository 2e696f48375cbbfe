#pragma once
#include <limits>

#include "GameData/Id.h"

namespace DataModels {

// One test of the player's state. Owners carry lists of them; an empty list always passes.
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
// Where a character may be named last, any owned one will do without it. An unknown type never passes.
struct Requirement {
  Text id;
  Text operator_;  // "AND" or "OR": how it joins the result of those before it
  Text type;
  Text requirementFailedLocKey = "";
  List<Text> values;
};

// The range of a scaling value in which its owner counts. The scaling values are "Level", "Rank", "Mastery",
// "MissionCount", "DifficultyCount" and "Equipment01Level" to "Equipment10Level"; any other one is 0. So an
// Unlock that a document leaves out is always open.
struct Unlock {
  Text type;
  std::int32_t minValue = 0;
  std::int32_t maxValue = std::numeric_limits<std::int32_t>::max();

  bool Contains(std::int32_t value) const { return minValue <= value && value <= maxValue; }
};

// A test made during a fight.
struct Condition {
  Text id;
  Text target;     // "sourceTag", "targetHpRatio", "random", "missionFaction" …
  Text operator_;  // "has", "hasNot", "above", "below" or "equal"
  bool isProgressive = false;
  Text progressionType;  // the scaling value that a formula is given
  Text value;            // a tag, a faction, a number; the id of a formula when progressive
};

}  // namespace DataModels
