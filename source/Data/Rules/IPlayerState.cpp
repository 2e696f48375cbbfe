/*
 * Looks through a character's shared effects for the first one that raises its damage against a
 * real faction, and makes that search the default answer of every player state that doesn't
 * override it.
 */
#include "Data/Rules/IPlayerState.h"

#include "Data/Rules/ProgressiveValues.h"
#include "GameData/GameContent.h"
#include "engine/reflection/Enumeration.h"

namespace Tessarin {
namespace {

std::optional<FactionTag> FindNamedFaction(const List<Condition>& conditions) {
  // The first condition whose value is exactly the name of a faction decides; others are passed
  // over.
  for (const Condition& condition : conditions)
    for (const auto& [name, value] : reflect::valuesOf<FactionTag>())
      if (condition.value == name) return static_cast<FactionTag>(value);
  return std::nullopt;
}

}  // namespace

std::optional<BonusDamageRatioAgainstFaction> IPlayerState::TryGetCharacterFactionBonus(
    const Character& character, const GameContent& gameContent) const {
  return FindFactionBonus(character, gameContent);
}

std::optional<BonusDamageRatioAgainstFaction> FindFactionBonus(const Character& character,
                                                               const GameContent& gameContent) {
  const EffectList* shared = FindNamed(gameContent.Effects, character.sharedEffectsArrayId);
  if (!shared) return std::nullopt;
  for (const auto& [id, effect] : shared->effects) {
    if (effect.affectedAttribute != "ConditionalAttackerDamageRatio") continue;
    const auto faction = FindNamedFaction(effect.conditions);
    if (!faction) continue;
    const float value = GetFixedValue(effect);
    // None doesn't end the search, so a later effect can still supply the bonus. The value has
    // been read by then, though, so a malformed one throws even for None.
    if (*faction > FactionTag::None) return BonusDamageRatioAgainstFaction{value, *faction};
  }
  return std::nullopt;
}

}  // namespace Tessarin
