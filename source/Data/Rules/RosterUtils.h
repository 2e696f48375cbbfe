#pragma once
#include "Data/Rules/Formulas.h"
#include "Data/Rules/IPlayerState.h"

// A character's attributes outside a fight: its base value, and what its own effects, its shared ones, its mastery's
// and those of its unlocked passive abilities add. AbilityDescriptions.h has the texts of the same screens.
//
// `state` is the player's copy of the character, or null; `offsets` raise its levels for a preview, or are null. With
// neither the character has level 1 and rank 1. `missionFaction` switches on the effects that depend on it.
//
// An effect that counts, is not progressive and whose value is no number throws FormatError.
namespace Tessarin::RosterUtils {

float GetFloatAttributeFromEffects(const Character& character, const GameContent& gameContent,
                                   std::string_view attribute, const IPlayerState& player,
                                   const FormulaOffsets* offsets, const CharacterSplinteredState* state,
                                   float baseValue, FactionTag missionFaction = FactionTag::None);
std::int32_t GetIntAttributeFromEffects(const Character& character, const GameContent& gameContent,
                                        std::string_view attribute, const IPlayerState& player,
                                        const FormulaOffsets* offsets, const CharacterSplinteredState* state,
                                        float baseValue, FactionTag missionFaction = FactionTag::None);

std::int32_t GetCharacterAttack(const Character& character, const GameContent& gameContent,
                                const IPlayerState& player, const FormulaOffsets* offsets,
                                const CharacterSplinteredState* state,
                                FactionTag missionFaction = FactionTag::None);
std::int32_t GetCharacterMaxHealth(const Character& character, const GameContent& gameContent,
                                   const IPlayerState& player, const FormulaOffsets* offsets,
                                   const CharacterSplinteredState* state,
                                   FactionTag missionFaction = FactionTag::None);

}  // namespace Tessarin::RosterUtils
