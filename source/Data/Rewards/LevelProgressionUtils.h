#pragma once
#include "Data/Rules/IPlayerState.h"
#include "GameData/Progressions.h"

// The rewards for the levels of the player and of his masteries. Throws NotFoundError when the content names
// a progression or a list of rewards that it lacks.
namespace Tessarin::LevelProgressionUtils {

// Returns null when the level is beyond the last bracket.
const XpProgression* GetProgressionForLevel(std::int32_t level, const GameContent& gameContent,
                                            std::string_view progressionArrayId);

// Replaces the content of the list with the rewards to show for the levels after `previousLevel` up to
// `newLevel`. All these levels use the rewards of the new level's bracket. Plain collections are opened; a
// nested one is also listed itself.
void FillPlayerLevelUpRewards(std::int32_t previousLevel, std::int32_t newLevel,
                              const GameContent& gameContent, const IPlayerState& player,
                              List<Reward>& rewardsOut);
// The same for one level of a mastery, but collections stay closed.
void FillMasteryLevelUpRewards(std::int32_t level, const GameContent& gameContent, const IPlayerState& player,
                               std::string_view masteryId, List<Reward>& rewardsOut);

// Returns the player's experience for a character's rank plus `offset`; 0 when ranks give none.
std::int32_t GetSanctuaryXPForRank(const Character& character, const GameContent& gameContent,
                                   const CharacterSplinteredState* state, std::int32_t offset);

}  // namespace Tessarin::LevelProgressionUtils
