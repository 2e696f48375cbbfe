#pragma once
#include "Data/Rules/Formulas.h"
#include "Data/Rules/IPlayerState.h"

namespace Tessarin::PowerRatingUtils {

// Returns attack, damage ratio and health combined into one number, at least 1. RosterUtils.h explains the
// parameters. Without a definition, that of the state is used. The last parameter receives the character's
// faction bonus, even if it isn't against the mission's faction.
std::int32_t GetPowerRating(const GameContent& gameContent, const CharacterSplinteredState* state,
                            const Character* character, const IPlayerState& player,
                            const FormulaOffsets* offsets = nullptr,
                            FactionTag missionFaction = FactionTag::None,
                            BonusDamageRatioAgainstFaction* bonusDamageRatioAgainstFaction = nullptr);

// Returns the difficulty of a mission for a squad, as the name of one of the content's ratings; empty when
// none fits.
Text GetDifficultyRating(const GameContent& gameContent, float characterPower, float missionPower);

}  // namespace Tessarin::PowerRatingUtils
