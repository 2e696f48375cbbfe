#pragma once
#include "GameData/Id.h"

namespace DataModels {

// The enemy factions, as bits of the tag set "FactionsTags". Conditions and synergies name them as texts.
enum class FactionTag : std::int32_t { None = 0, FangForce = 4, Goliath = 8, EvoTech = 16, Everything = -1 };

// What a character adds to its damage ratio in missions against a faction.
struct BonusDamageRatioAgainstFaction {
  float Value = 0;
  FactionTag Faction = FactionTag::None;
};

}  // namespace DataModels
