/*
 * Weighs a character's effective attack, damage ratio and health into one power number, and names
 * a difficulty from the ratio of two such powers. The stats come from RosterUtils, which gets the
 * same player, offsets, state and mission faction each time, so that they describe one situation.
 * The weights and rating ranges come from the content's PowerParameters.
 */
#include "Data/Rules/PowerRatingUtils.h"

#include "Data/Rules/RosterUtils.h"
#include "GameData/GameContent.h"
#include "engine/maths/Scalar.h"

namespace Tessarin::PowerRatingUtils {

std::int32_t GetPowerRating(const GameContent& gameContent, const CharacterSplinteredState* state,
                            const Character* character, const IPlayerState& player,
                            const FormulaOffsets* offsets, FactionTag missionFaction,
                            BonusDamageRatioAgainstFaction* bonusDamageRatioAgainstFaction) {
  // Cleared before the early return, so the caller never reads a bonus left from an earlier call.
  if (bonusDamageRatioAgainstFaction) *bonusDamageRatioAgainstFaction = {};
  if (!character && !state) return 1;
  const Character& definition = character ? *character : gameContent.Characters.at(state->data.definitionId);

  const auto attack = static_cast<float>(
      RosterUtils::GetCharacterAttack(definition, gameContent, player, offsets, state, missionFaction));
  float damageRatio = RosterUtils::GetFloatAttributeFromEffects(definition, gameContent, "DamageRatio",
                                                                player, offsets, state, 1, missionFaction);
  const auto maxHealth = static_cast<float>(
      RosterUtils::GetCharacterMaxHealth(definition, gameContent, player, offsets, state, missionFaction));
  if (const auto bonus = player.TryGetCharacterFactionBonus(definition, gameContent)) {
    // Only a bonus against the mission's faction counts: a ratio of 1 with a bonus of 0.5 becomes
    // 1.5.
    if (bonus->Faction == missionFaction) damageRatio += bonus->Value;
    if (bonusDamageRatioAgainstFaction) *bonusDamageRatioAgainstFaction = *bonus;
  }

  const auto& scales = gameContent.PowerParameters.scaleConstants;
  const float offence = damageRatio * (scales.at("DpsScale").value * attack);
  const float defence = scales.at("HealthScale").value * maxHealth;
  // Rounds up: a powerRatio of 0.5 with an offence of 301 and a defence of 100 gives 200.5, hence
  // 201.
  return std::max(toInt(std::ceil(definition.powerRatio * (offence + defence))), 1);
}

Text GetDifficultyRating(const GameContent& gameContent, float characterPower, float missionPower) {
  const auto& ratings = gameContent.PowerParameters.difficultyRatings;
  // There is no ratio to a power of 0, so the rating with the highest maxRatio is taken; of equal
  // ones, the last.
  if (missionPower == 0) {
    const DifficultyRatingPowerParameters* easiest = nullptr;
    for (const auto& rating : ratings)
      if (!easiest || rating.maxRatio >= easiest->maxRatio) easiest = &rating;
    return easiest ? easiest->difficulty : "";
  }
  const float ratio = characterPower / missionPower;
  // The upper end is exclusive: where one range ends at 1.5 and the next begins there, 1.5 belongs
  // to the next.
  for (const auto& rating : ratings)
    if (rating.minRatio <= ratio && ratio < rating.maxRatio) return rating.difficulty;
  return "";
}

}  // namespace Tessarin::PowerRatingUtils
