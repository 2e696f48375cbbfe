#pragma once
#include "Game/Combat/ConditionalAttribute.h"
#include "Game/Combat/MissionFacts.h"

namespace DataModels {
struct GameContent;
}

// The damage formula: attack × impact distance × defender's ratio × attacker's ratio × critical or evade ratio.
// Attacker and defender are the source and target of the effect's result; either may be null.
namespace Tessarin::DamageModule {

struct DamageResult {
  Tessarin::EffectResultType EffectResultType = Tessarin::EffectResultType::Normal;
  float Attack = 0;       // Before any ratio.
  float DamageDealt = 0;  // A whole number; at least 1 unless the hit is evaded or comes in every frame.
};

// The contextual effect is the blow that a ReflectDamage effect answers.
DamageResult ComputeDamageReceived(const ActionModeEffectData& effect, const GameContent& gameContent,
                                   const MissionFacts* mission,
                                   const ActionModeEffectData* contextualEffect = nullptr);

float GetEffectAttack(const ActionModeEffectData& effect, const ActionModeEffectData* contextualEffect);
// Draws once for evading and, unless that settles it, once for a critical hit.
EffectResultType GetEffectResultType(const ActionModeCharacterData* attacker,
                                     const ActionModeCharacterData* defender, bool canCrit,
                                     bool isAffectingCriticalArea);
// From defense and, for the player's characters, the difference in power. A formula that the content lacks
// counts as 1.
float GetDamageRatioFromDefender(const ActionModeCharacterData* attacker,
                                 const ActionModeCharacterData* defender, const GameContent& gameContent,
                                 const MissionFacts* mission);
float GetDamageRatioFromAttacker(const ActionModeCharacterData* attacker,
                                 const ActionModeCharacterData* defender, const GameContent& gameContent,
                                 const MissionFacts* mission);
float GetDamageRatioFromEffectResultType(EffectResultType type, const ActionModeCharacterData* attacker,
                                         const ActionModeCharacterData* defender);
// The sum of the attributes whose conditions hold.
float GetConditionAttributeValue(const ActionModeCharacterData* attacker,
                                 const ActionModeCharacterData* defender,
                                 std::span<const ConditionalAttribute> attributes,
                                 const GameContent& gameContent, const MissionFacts* mission);

}  // namespace Tessarin::DamageModule
