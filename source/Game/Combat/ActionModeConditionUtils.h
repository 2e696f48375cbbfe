#pragma once
#include "Game/Combat/CombatTypes.h"
#include "Game/Combat/MissionFacts.h"
#include "GameData/Requirements.h"

namespace DataModels {
struct GameContent;
}

// Evaluates the conditions of abilities, effects and projectiles, such as "targetHpRatio" "below" "0.5".
//
// A condition is not met if its keyword or operator is unknown, or if the character or mission that it checks
// is null. A threshold that is not a number throws FormatError, and an unknown formula throws NotFoundError.
namespace Tessarin::ActionModeConditionUtils {

bool AreValid(std::span<const Condition> conditions, const ActionModeCharacterData* source,
              const ActionModeCharacterData* target, const GameContent& gameContent,
              const MissionFacts* mission);
bool IsValid(const Condition& condition, const ActionModeCharacterData* source,
             const ActionModeCharacterData* target, const GameContent& gameContent,
             const MissionFacts* mission);

// Returns the threshold. A progressive threshold depends on the source, and is nullopt without one.
std::optional<float> GetValue(const Condition& condition, const ActionModeCharacterData* source,
                              const GameContent& gameContent);
std::int32_t GetScalingValue(std::string_view scalingType, const ActionModeCharacterData& characterData,
                             const GameContent& gameContent);
// Returns true without a character.
bool IsUnlocked(const Unlock& unlock, const ActionModeCharacterData* characterData,
                const GameContent& gameContent);

// The operators are "has" and "hasNot".
bool ValidateTags(const Condition& condition, const ActionModeCharacterData* character);
bool ValidateMissionFaction(const Condition& condition, const MissionFacts* mission);

// The operators are "equal", "above" and "below". The last two include the threshold, except for the rank.
bool ValidateHpRatio(const Condition& condition, const ActionModeCharacterData* character, float threshold);
bool ValidateEnduranceRatio(const Condition& condition, const ActionModeCharacterData* character,
                            float threshold);
bool ValidateEndurance(const Condition& condition, const ActionModeCharacterData* character, float threshold);
bool ValidateStaticDuration(const Condition& condition, const ActionModeCharacterData* character,
                            float threshold);
bool ValidateRank(const Condition& condition, const ActionModeCharacterData* character, float threshold);

}  // namespace Tessarin::ActionModeConditionUtils
