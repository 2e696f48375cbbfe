/*
 * Decides whether the conditions of an effect or ability hold for a source, a target and a
 * mission. IsValid() picks the test by the condition's keyword: tags and factions are tested for
 * membership, while the other keywords compare a number with a threshold from GetValue(). That
 * threshold is either written in the condition or calculated from the source's progress. An
 * unknown keyword or a missing character makes a condition fail, but a malformed number throws.
 */
#include "Game/Combat/ActionModeConditionUtils.h"

#include "Data/Rules/Formulas.h"
#include "Data/Rules/UnlockConditions.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "GameData/GameContent.h"
#include "engine/maths/Random.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Culture.h"
#include "engine/text/Parse.h"

namespace Tessarin::ActionModeConditionUtils {
namespace {

// A keyword that compares a number of the source or the target with a threshold.
struct NumericKeyword {
  std::string_view Name;
  bool IsAboutSource;
  bool (*Validate)(const Condition&, const ActionModeCharacterData*, float threshold);
};

// Despite their names, "above" and "below" include the threshold itself. An unknown comparison is
// false, and "equal" needs an exact match of the floats.
bool Compare(float quantity, const Text& comparison, float threshold) {
  if (comparison == "equal") return quantity == threshold;
  if (comparison == "above") return quantity >= threshold;
  if (comparison == "below") return quantity <= threshold;
  return false;
}

// An unknown test fails for members and for others alike.
bool TestMembership(bool isMember, const Text& test) { return isMember ? test == "has" : test == "hasNot"; }

// Draws a new number at each call, so the same condition can change its answer. With "below" and
// 0.3 it holds in about 30% of the calls.
bool ValidateRandom(const Condition& condition, const ActionModeCharacterData*, float threshold) {
  return Compare(Random::global().floatIn(0, 1), condition.operator_, threshold);
}

constexpr NumericKeyword kNumericKeywords[] = {{"sourceHpRatio", true, ValidateHpRatio},
                                               {"targetHpRatio", false, ValidateHpRatio},
                                               {"sourceEnduranceRatio", true, ValidateEnduranceRatio},
                                               {"targetEnduranceRatio", false, ValidateEnduranceRatio},
                                               {"sourceEndurance", true, ValidateEndurance},
                                               {"targetEndurance", false, ValidateEndurance},
                                               {"sourceStaticDuration", true, ValidateStaticDuration},
                                               {"targetStaticDuration", false, ValidateStaticDuration},
                                               {"sourceRank", true, ValidateRank},
                                               {"random", true, ValidateRandom}};

CharacterProgress GetProgress(const ActionModeCharacterData& character) {
  // The result points to the character's equipment, so it must not outlive the character.
  return {character.CharacterId, character.CharacterLevel, character.CharacterRank,
          character.Equipments.present() ? &character.Equipments : nullptr};
}

}  // namespace

bool AreValid(std::span<const Condition> conditions, const ActionModeCharacterData* source,
              const ActionModeCharacterData* target, const GameContent& gameContent,
              const MissionFacts* mission) {
  // Stops at the first condition that fails. An empty list is valid.
  return std::ranges::all_of(
      conditions, [&](const Condition& each) { return IsValid(each, source, target, gameContent, mission); });
}

bool IsValid(const Condition& condition, const ActionModeCharacterData* source,
             const ActionModeCharacterData* target, const GameContent& gameContent,
             const MissionFacts* mission) {
  // These three come first because their value is a text, which GetValue() would try to read as a
  // number or as the name of a formula.
  if (condition.target == "sourceTag") return ValidateTags(condition, source);
  if (condition.target == "targetTag") return ValidateTags(condition, target);
  if (condition.target == "missionFaction") return ValidateMissionFaction(condition, mission);

  const auto* keyword = std::ranges::find(kNumericKeywords, condition.target.view(), &NumericKeyword::Name);
  if (keyword == std::end(kNumericKeywords)) return false;
  // The threshold scales with the source even if the keyword is about the target, so a progressive
  // "targetHpRatio" depends on the source's progress.
  const std::optional<float> threshold = GetValue(condition, source, gameContent);
  return threshold && keyword->Validate(condition, keyword->IsAboutSource ? source : target, *threshold);
}

std::optional<float> GetValue(const Condition& condition, const ActionModeCharacterData* source,
                              const GameContent& gameContent) {
  if (!condition.isProgressive) {
    if (const auto value = parseFloat(condition.value, invariantCulture)) return value;
    throw FormatError("the value of the condition " + condition.id + " is no number: " + condition.value);
  }
  const Formula& formula = gameContent.Formulas.at(condition.value);
  // Without a source there is nothing to scale with, which is no error: IsValid() then returns
  // false.
  if (!source) return std::nullopt;
  return Evaluate(formula,
                  static_cast<float>(GetScalingValue(condition.progressionType, *source, gameContent)));
}

std::int32_t GetScalingValue(std::string_view scalingType, const ActionModeCharacterData& characterData,
                             const GameContent& gameContent) {
  return Tessarin::GetScalingValue(scalingType, GetProgress(characterData), gameContent);
}

bool IsUnlocked(const Unlock& unlock, const ActionModeCharacterData* characterData,
                const GameContent& gameContent) {
  // Without a character there is no progress to test, and everything counts as unlocked.
  return !characterData || Tessarin::IsUnlocked(&unlock, GetProgress(*characterData), gameContent);
}

bool ValidateTags(const Condition& condition, const ActionModeCharacterData* character) {
  // Without a character even "hasNot" is false.
  return character && TestMembership(character->Tags.Contains(condition.value), condition.operator_);
}

bool ValidateMissionFaction(const Condition& condition, const MissionFacts* mission) {
  return mission &&
         TestMembership(condition.value == reflect::nameOf(mission->MissionFaction), condition.operator_);
}

bool ValidateHpRatio(const Condition& condition, const ActionModeCharacterData* character, float threshold) {
  // For example, a health of 30 out of 120 gives 0.25, which meets both "below" 0.25 and "above"
  // 0.25.
  return character &&
         Compare(character->GetCurrentHealth() / character->GetMaxHealth(), condition.operator_, threshold);
}

bool ValidateEnduranceRatio(const Condition& condition, const ActionModeCharacterData* character,
                            float threshold) {
  return character &&
         Compare(character->GetEndurance() / character->GetMaxEndurance(), condition.operator_, threshold);
}

bool ValidateEndurance(const Condition& condition, const ActionModeCharacterData* character,
                       float threshold) {
  return character && Compare(character->GetEndurance(), condition.operator_, threshold);
}

bool ValidateStaticDuration(const Condition& condition, const ActionModeCharacterData* character,
                            float threshold) {
  // Measures the time since the last move: with a timestamp of 12 and a game time of 15, the
  // duration is 3 and meets "above" 2.5.
  return character &&
         Compare(Loop::gameTime() - character->LastMoveTimestamp, condition.operator_, threshold);
}

bool ValidateRank(const Condition& condition, const ActionModeCharacterData* character, float threshold) {
  if (!character) return false;
  const auto rank = static_cast<float>(character->CharacterRank);
  // Unlike in Compare(), "above" and "below" exclude the threshold here. Rank 3 with a threshold
  // of 3 meets only "equal", and "above" 3 needs at least rank 4.
  return rank == threshold ? condition.operator_ == "equal" : Compare(rank, condition.operator_, threshold);
}

}  // namespace Tessarin::ActionModeConditionUtils
