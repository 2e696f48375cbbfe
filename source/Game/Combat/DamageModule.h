#pragma once
#include "Game/Combat/ConditionalAttribute.h"
#include "Game/Combat/MissionFacts.h"

namespace DataModels {
struct GameContent;
}

// The damage formula: attack × impact distance × defender's ratio × attacker's ratio × critical or evade
// ratio. Attacker and defender are the source and target of the effect's result; either may be null.
namespace Tessarin::DamageModule {

struct DamageResult {
  Tessarin::EffectResultType EffectResultType = Tessarin::EffectResultType::Normal;
  float Attack = 0;       // Before all ratios.
  float DamageDealt = 0;  // A whole number. At least 1, unless the hit is evaded or repeated in each frame.
};

// The contextual effect is the hit to which a ReflectDamage effect reacts.
DamageResult ComputeDamageReceived(const ActionModeEffectData& effect, const GameContent& gameContent,
                                   const MissionFacts* mission,
                                   const ActionModeEffectData* contextualEffect = nullptr);

float GetEffectAttack(const ActionModeEffectData& effect, const ActionModeEffectData* contextualEffect);
// Decides at random whether the hit is evaded, and if not, whether it is critical.
EffectResultType GetEffectResultType(const ActionModeCharacterData* attacker,
                                     const ActionModeCharacterData* defender, bool canCrit,
                                     bool isAffectingCriticalArea);
// Depends on the defence and, for the player's characters, on the difference in power. An unknown formula
// counts as 1.
float GetDamageRatioFromDefender(const ActionModeCharacterData* attacker,
                                 const ActionModeCharacterData* defender, const GameContent& gameContent,
                                 const MissionFacts* mission);
float GetDamageRatioFromAttacker(const ActionModeCharacterData* attacker,
                                 const ActionModeCharacterData* defender, const GameContent& gameContent,
                                 const MissionFacts* mission);
float GetDamageRatioFromEffectResultType(EffectResultType type, const ActionModeCharacterData* attacker,
                                         const ActionModeCharacterData* defender);
// Returns the sum of the attributes whose conditions are met.
float GetConditionAttributeValue(const ActionModeCharacterData* attacker,
                                 const ActionModeCharacterData* defender,
                                 std::span<const ConditionalAttribute> attributes,
                                 const GameContent& gameContent, const MissionFacts* mission);

}  // namespace Tessarin::DamageModule
