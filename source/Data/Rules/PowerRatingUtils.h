#pragma once
#include "Data/Rules/Formulas.h"
#include "Data/Rules/IPlayerState.h"

namespace Tessarin::PowerRatingUtils {

// Attack, damage ratio and health as one number, at least 1; RosterUtils.h explains the arguments. Without a
// definition that of the state is taken. The last argument receives the character's faction bonus, also when it isn't
// against the mission's faction.
std::int32_t GetPowerRating(const GameContent& gameContent, const CharacterSplinteredState* state,
                            const Character* character, const IPlayerState& player,
                            const FormulaOffsets* offsets = nullptr,
                            FactionTag missionFaction = FactionTag::None,
                            BonusDamageRatioAgainstFaction* bonusDamageRatioAgainstFaction = nullptr);

// How hard a mission is for a squad, as the name of one of the content's ratings; empty when none fits.
Text GetDifficultyRating(const GameContent& gameContent, float characterPower, float missionPower);

}  // namespace Tessarin::PowerRatingUtils
