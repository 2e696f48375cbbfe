/*
 * Adds up what effects contribute to a character's attributes, for the player's own character, a
 * preview or a character he doesn't have. The public functions pick the offsets and the base
 * value, and an AttributeModifiers built for that one call walks the effect lists. Each effect has
 * to affect the wanted attribute and pass the faction check. Progressive effects are then scaled
 * by the character's level, rank or equipment or by the player's mastery, while the others give a
 * fixed value. Rounding comes last, so that fractions from several effects can add up first.
 */
#include "Data/Rules/RosterUtils.h"

#include "Data/Rules/ProgressiveValues.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "engine/maths/Scalar.h"
#include "engine/reflection/Enumeration.h"

namespace Tessarin::RosterUtils {
namespace {

// Looks only at conditions on the mission's faction. Those with another target count as met here,
// and so does an empty list. With faction A, "has A" and "hasNot B" pass, while "has B" and
// "hasNot A" fail. An operator other than these two fails.
bool AreConditionsValid(const List<Condition>& conditions, FactionTag missionFaction) {
  return std::ranges::all_of(conditions, [&](const Condition& condition) {
    if (condition.target != "missionFaction") return true;
    const bool isThatFaction = condition.value == reflect::nameOf(missionFaction);
    return condition.operator_ == (isThatFaction ? "has" : "hasNot");
  });
}

// The sum of what effects add to one attribute of a character.
struct AttributeModifiers {
  // The references and pointers aren't owned, so an instance must not outlive the call that builds
  // it.
  const Character& character;
  const GameContent& gameContent;
  std::string_view attribute;
  const IPlayerState& player;
  const FormulaOffsets* offsets;
  const CharacterSplinteredState* state;
  FactionTag missionFaction;

  // A list that the content doesn't have adds nothing. The mastery counts for companions only, and
  // an ability must be passive and unlocked.
  float Sum() const {
    float sum = SumOf(character.effectsArrayId);
    sum += SumOf(character.sharedEffectsArrayId);
    if (character.type == Constants::CharacterTypes::kCompanion)
      if (const Mastery* mastery = FindNamed(gameContent.Masteries, character.master))
        sum += SumOf(mastery->effectsArrayId);
    if (const AbilityList* list = FindNamed(gameContent.Abilities, character.abilitiesArrayId))
      for (const auto& [id, ability] : list->abilities)
        if (ability.type == "Passive" && IsUnlockedWithOffsets(ability.unlock))
          sum += SumOf(ability.effectsArrayId);
    return sum;
  }

  // A preview also counts the abilities that the next rank brings.
  bool IsUnlockedWithOffsets(const Unlock& unlock) const {
    // Without a state every passive ability counts, since UserDataUtils::IsUnlocked accepts a null
    // character.
    return state ? IsUnlocked(&unlock, GetProgress(), gameContent)
                 : UserDataUtils::IsUnlocked(&unlock, state, gameContent);
  }

  // Both kinds of effect go through the same attribute and faction checks; only the way to the
  // value differs.
  float SumOf(std::string_view effectsArrayId) const {
    float sum = 0;
    if (const EffectList* list = FindNamed(gameContent.Effects, effectsArrayId))
      for (const auto& [id, effect] : list->effects)
        if (effect.affectedAttribute == attribute && AreConditionsValid(effect.conditions, missionFaction))
          sum += effect.isProgressive ? GetProgressiveValue(effect) : GetFixedValue(effect);
    return sum;
  }

  float GetProgressiveValue(const Effect& effect) const {
    // The effect's own unlock is checked with the offsets included, so a preview shows an effect
    // that the next level unlocks.
    if (!IsUnlocked(&effect.unlock, GetProgress(), gameContent)) return 0;
    // The offset carries its type, so it changes only a value that scales by that same type.
    const ScalingOffset offset{GetOffset(offsets, effect.progressionType), effect.progressionType};
    // Mastery belongs to the player and not to the character, so its level comes from the profile
    // under the character's master.
    if (effect.progressionType == Constants::UnlockType::kMastery)
      return UserDataUtils::GetValue(effect, gameContent, player, character.master, offset);
    return UserDataUtils::GetValue(effect, state, gameContent, offset);
  }

  CharacterProgress GetProgress() const {
    const std::int32_t levels = GetOffset(offsets, Constants::UnlockType::kLevel);
    const std::int32_t ranks = GetOffset(offsets, Constants::UnlockType::kRank);
    // Without a character the offsets are the levels themselves: an offset of 1 means level 1.
    if (!state) return {.Level = levels, .Rank = ranks};
    const CharacterServerData& data = state->data;
    // With a character they are added: level 7 and an offset of 1 give 8. The result points to the
    // state's equipments, so the state must outlive it.
    return {data.definitionId, data.level + levels, data.rank + ranks, &data.equipments};
  }
};

}  // namespace

float GetFloatAttributeFromEffects(const Character& character, const GameContent& gameContent,
                                   std::string_view attribute, const IPlayerState& player,
                                   const FormulaOffsets* offsets, const CharacterSplinteredState* state,
                                   float baseValue, FactionTag missionFaction) {
  // Static, because AttributeModifiers keeps only a pointer to it.
  static const FormulaOffsets lockedCharacterOffsets{{Constants::UnlockType::kLevel, 1},
                                                     {Constants::UnlockType::kRank, 1}};
  if (!offsets && !state) offsets = &lockedCharacterOffsets;
  return AttributeModifiers{character, gameContent, attribute, player, offsets, state, missionFaction}.Sum() +
         baseValue;
}

std::int32_t GetIntAttributeFromEffects(const Character& character, const GameContent& gameContent,
                                        std::string_view attribute, const IPlayerState& player,
                                        const FormulaOffsets* offsets, const CharacterSplinteredState* state,
                                        float baseValue, FactionTag missionFaction) {
  // Rounds the total and not each effect. Halves go away from zero: 10.5 becomes 11.
  return toInt(std::round(GetFloatAttributeFromEffects(character, gameContent, attribute, player, offsets,
                                                       state, baseValue, missionFaction)));
}

std::int32_t GetCharacterAttack(const Character& character, const GameContent& gameContent,
                                const IPlayerState& player, const FormulaOffsets* offsets,
                                const CharacterSplinteredState* state, FactionTag missionFaction) {
  return GetIntAttributeFromEffects(character, gameContent, "Attack", player, offsets, state,
                                    static_cast<float>(character.attack), missionFaction);
}

std::int32_t GetCharacterMaxHealth(const Character& character, const GameContent& gameContent,
                                   const IPlayerState& player, const FormulaOffsets* offsets,
                                   const CharacterSplinteredState* state, FactionTag missionFaction) {
  const auto get = [&](std::string_view attribute, float baseValue) {
    return GetFloatAttributeFromEffects(character, gameContent, attribute, player, offsets, state, baseValue,
                                        missionFaction);
  };
  // The ratio starts at 1, so its effects are shares to add: 0.2 and 0.3 make 1.5. Rounding waits
  // until after the product: 100.4 * 1.5 = 150.6 gives 151, where rounding the health first would
  // give 150.
  return toInt(std::round(get("BaseMaxHealth", static_cast<float>(character.baseMaxHealth)) *
                          get("MaxHealthRatio", 1)));
}

}  // namespace Tessarin::RosterUtils
