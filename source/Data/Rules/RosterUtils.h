#pragma once
#include "Data/Rules/Formulas.h"
#include "Data/Rules/IPlayerState.h"

// A character's attributes outside a fight: its base values plus the effects of the character itself, of its
// mastery and of its unlocked passive abilities. AbilityDescriptions.h has the texts for the same screens.
//
// `state` is the player's character, or null. `offsets` increases its levels for a preview, or is null.
// Without both, the character has level 1 and rank 1. `missionFaction` activates the effects that depend on
// the faction.
//
// Throws FormatError when the value of a non-progressive effect that counts is no number.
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
