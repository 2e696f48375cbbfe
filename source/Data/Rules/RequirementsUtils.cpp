/*
 * Decides whether a player, an owned character or the character in a squad slot meets requirements
 * written as text in the content. Single checks end in one of the two IsMetBy functions, which
 * pick the test by the type's name; the player's version hands requirements on characters to the
 * other one. Lists run through EvaluateAlternatives, except in DeepEvaluate, which has its own
 * loop. The tab and mission lookups at the end build on Evaluate.
 */
#include "Data/Rules/RequirementsUtils.h"

#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/MissionHistoryUtils.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Parse.h"

namespace Tessarin::RequirementsUtils {
namespace {

using Constants::CharacterTypes::kCompanion;
using Constants::CharacterTypes::kHero;

// The player's check uses this list too, to know which types to try on the owned characters.
// Except for DinoSynergy, a name must be a prefix of four letters and a comparison that IsMetBy
// knows, because the code cuts it there.
constexpr std::string_view kCharacterRequirementTypes[] = {
    "HeroMinRank",  "DinoMinRank",  "HeroMaxRank",  "DinoMaxRank",  "HeroRank",      "DinoRank",
    "HeroMinLevel", "DinoMinLevel", "HeroMinPower", "DinoMinPower", "DinoMinRarity", "DinoSynergy"};

// The position is an index into the values: 0 for most types, 1 for the limit of a balance.
std::int32_t GetNumber(const Requirement& requirement, std::size_t position) {
  const auto number = parseInt(requirement.values[position]);
  if (!number)
    throw FormatError("the requirement " + requirement.id + " needs a number, not " +
                      requirement.values[position]);
  return *number;
}

bool IsMetBy(const CharacterSplinteredState& character, const Requirement& requirement,
             const GameContent& gameContent, const IPlayerState& player) {
  const std::string_view type = requirement.type;
  const CharacterServerData& data = character.data;
  if (type == "AlwaysTrue") return true;
  if (type == "HeroOwned" || type == "DinoOwned")
    return !requirement.values[0].empty() && data.definitionId == requirement.values[0];
  // Companions have ids of their own: the definition "Rex" is looked up as "Comp_Rex". Without
  // such an entry the requirement fails instead of throwing.
  if (type == "DinoSynergy") {
    const CompanionData* companion = gameContent.Companions.find("Comp_" + data.definitionId);
    return companion && companion->synergy == requirement.values[0];
  }
  // Types for the player, such as PlayerLevel, and unknown ones end here, so the code below can
  // rely on the prefix and on a known comparison.
  if (std::ranges::count(kCharacterRequirementTypes, type) == 0) return false;

  // The remaining types are "Hero" or "Dino" followed by what they compare.
  const Character& definition = gameContent.Characters.at(data.definitionId);
  if (definition.type != (type.starts_with("Hero") ? kHero : kCompanion)) return false;
  const std::string_view compared = type.substr(4);
  // Rarities are names, so their values in PowerParameters are compared. This has to come before
  // GetNumber, which would throw for a name.
  if (compared == "MinRarity") {
    const auto& rarities = gameContent.PowerParameters.characterRarities;
    return rarities.at(definition.rarity).value >= rarities.at(requirement.values[0]).value;
  }
  const std::int32_t limit = GetNumber(requirement, 0);
  if (compared == "MinRank") return data.rank >= limit;
  if (compared == "MaxRank") return data.rank <= limit;
  if (compared == "Rank") return data.rank == limit;
  if (compared == "MinLevel") return data.level >= limit;
  // Only MinPower is left. The rating is computed without offsets and without a mission faction.
  return PowerRatingUtils::GetPowerRating(gameContent, &character, &definition, player) >= limit;
}

bool IsMetByAnOwnedCharacter(const Requirement& requirement, const IPlayerState& player,
                             const GameContent& gameContent) {
  const auto& owned = player.GetOwnedCharacters();
  // The second value is the optional id of one character. If it is given, the others can't meet
  // the requirement in his place, and it fails when he isn't owned.
  if (requirement.values.size() < 2 || requirement.values[1].empty())
    return std::ranges::any_of(
        owned, [&](const auto& each) { return IsMetBy(each.value, requirement, gameContent, player); });
  const CharacterSplinteredState* named = owned.find(requirement.values[1]);
  return named && IsMetBy(*named, requirement, gameContent, player);
}

bool IsBalanceMet(const Requirement& requirement, const IPlayerState& player) {
  if (!player.HasCurrency(requirement.values[0])) return true;
  const std::int32_t limit = GetNumber(requirement, 1);
  const auto balance = player.GetSynchedBalance(requirement.values[0]);
  // An absent balance fails both types. The limit itself passes: with a limit of 50, a balance of
  // 50 meets MinBalance and MaxBalance alike.
  return balance && (requirement.type == "MinBalance" ? *balance >= limit : *balance <= limit);
}

std::ptrdiff_t CountCompanions(const IPlayerState& player, const GameContent& gameContent) {
  return std::ranges::count_if(player.GetOwnedCharacters(), [&](const auto& each) {
    return gameContent.Characters.at(each.value.data.definitionId).type == kCompanion;
  });
}

bool IsMetBy(const IPlayerState& player, const Requirement& requirement, const GameContent& gameContent) {
  const std::string_view type = requirement.type;
  const List<Text>& values = requirement.values;
  if (type == "AlwaysTrue") return true;
  if (type == "PlayerLevel") return player.GetProfile().sanctuary.level >= GetNumber(requirement, 0);
  if (type == "MissionCompleted")
    return MissionHistoryUtils::IsCompleted(player.GetMissionHistory(values[0]));
  if (type == "DifficultyCompleted") return player.IsDifficultyCompleted(values[0]);
  if (type == "DifficultyNotCompleted") return !player.IsDifficultyCompleted(values[0]);
  if (type == "ActiveSubscription") return player.IsSubscribed(values[0]);
  if (type == "MinBalance" || type == "MaxBalance") return IsBalanceMet(requirement, player);
  if (type == "DinoAmount") return CountCompanions(player, gameContent) >= GetNumber(requirement, 0);
  if (type == "HeroOwned" || type == "DinoOwned")
    return !values[0].empty() && player.GetOwnedCharacters().contains(values[0]);
  // An unknown type counts as not met, so a new type in the content fails until it is handled
  // here.
  return std::ranges::count(kCharacterRequirementTypes, type) > 0 &&
         IsMetByAnOwnedCharacter(requirement, player, gameContent);
}

// Writes the key in both cases, so a caller who reuses a variable doesn't see the reason of an
// earlier check. A null failureKey means that only the answer is wanted.
bool Answer(bool isMet, const Text& keyIfNotMet, Text* failureKey) {
  if (failureKey) *failureKey = isMet ? "" : keyIfNotMet;
  return isMet;
}

// The outcome of EvaluateAlternatives. hasEndedAtAnOr tells that a met alternative was followed by
// an "OR" that needed no test. lastFailureKey stays set when a later alternative is met, so each
// caller decides whether to pass it on.
struct ListVerdict {
  bool isMet = true;
  bool hasEndedAtAnOr = false;
  Text lastFailureKey = "";
};

// Treats a list as alternatives, each of which begins at an "OR". The first alternative that is met ends the
// search.
template <class Entry, class Test>
ListVerdict EvaluateAlternatives(const List<Entry>& entries, const Test& test) {
  // A list that begins with "OR" starts as not met; otherwise its first entry would end the search
  // untested. One that begins with "AND" starts as met, so that its first entry is tested.
  ListVerdict verdict{.isMet = entries.empty() || entries.front().operator_ != "OR"};
  for (const Entry& entry : entries) {
    const bool isOr = entry.operator_ == "OR";
    if (isOr && verdict.isMet) {
      verdict.hasEndedAtAnOr = true;
      break;
    }
    // After a failure the rest of the alternative is skipped up to the next "OR". In "A AND B OR
    // C" with A failing, B isn't tested and C decides.
    if (!isOr && !(entry.operator_ == "AND" && verdict.isMet)) continue;
    Text key;
    verdict.isMet = test(entry, &key);
    // A test can leave a key although it is met, as the list check for a character does, so the
    // key is taken only on failure.
    if (!verdict.isMet) verdict.lastFailureKey = std::move(key);
  }
  return verdict;
}

}  // namespace

bool Evaluate(const Requirement& requirement, const IPlayerState& player, const GameContent& gameContent,
              Text* failureKey) {
  return Answer(IsMetBy(player, requirement, gameContent), requirement.requirementFailedLocKey, failureKey);
}

bool Evaluate(const List<Requirement>& requirements, const IPlayerState& player,
              const GameContent& gameContent, Text* failureKey) {
  const ListVerdict verdict = EvaluateAlternatives(requirements, [&](const Requirement& each, Text* key) {
    return Evaluate(each, player, gameContent, key);
  });
  return Answer(verdict.isMet, verdict.lastFailureKey, failureKey);
}

bool Evaluate(const Requirement& requirement, const CharacterSplinteredState& character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey) {
  return Answer(IsMetBy(character, requirement, gameContent, player), requirement.requirementFailedLocKey,
                failureKey);
}

bool Evaluate(const List<Requirement>& requirements, const CharacterSplinteredState& character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey) {
  const ListVerdict verdict = EvaluateAlternatives(requirements, [&](const Requirement& each, Text* key) {
    return Evaluate(each, character, gameContent, player, key);
  });
  // Passed on without Answer, so a key can be set although the result is true. Callers must go by
  // the result, not by the key.
  if (failureKey) *failureKey = verdict.lastFailureKey;
  return verdict.isMet;
}

bool Evaluate(const SlotRequirement& slotRequirement, const CharacterSplinteredState& character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey) {
  return Evaluate(slotRequirement.requirements, character, gameContent, player, failureKey);
}

bool Evaluate(const List<SlotRequirement>& slotRequirements, const CharacterSplinteredState* character,
              const GameContent& gameContent, const IPlayerState& player, Text* failureKey) {
  // There is no character to test, so the key is empty even when the answer is false.
  if (!character) return Answer(slotRequirements.empty(), "", failureKey);
  const ListVerdict verdict =
      EvaluateAlternatives(slotRequirements, [&](const SlotRequirement& each, Text* key) {
        return Evaluate(each, *character, gameContent, player, key);
      });
  // The key is cleared only when the search ended before an untested "OR". If A fails and B is
  // met, "A OR B" leaves the key of A, while "A OR B OR C" clears it.
  if (failureKey) *failureKey = verdict.hasEndedAtAnOr ? "" : verdict.lastFailureKey;
  return verdict.isMet;
}

bool DeepEvaluate(const List<Requirement>& requirements, const CharacterSplinteredState& character,
                  const GameContent& gameContent, const IPlayerState& player, Text& failureKey,
                  List<bool>& results) {
  failureKey = "";
  // Returns before the results are touched, so an absent list stays absent here.
  if (requirements.empty()) return true;
  // An absent list has to become an empty one before anything is appended. Entries that are
  // already there stay.
  if (!results.present()) results = noItems;
  bool isMet = requirements.front().operator_ != "OR";
  for (const Requirement& requirement : requirements) {
    const bool isOr = requirement.operator_ == "OR";
    // An ignored entry adds no result, so the results can be fewer than the requirements and their
    // positions can differ.
    if (!isOr && requirement.operator_ != "AND") continue;
    const bool result = IsMetBy(character, requirement, gameContent, player);
    results.push_back(result);
    // A result counts only where it can still change the answer. With A met but B and C failing,
    // "A OR B AND C" is true after A, B changes nothing, and C makes it false, whereas Evaluate
    // stops at the "OR" with true.
    const bool decides = isOr ? !isMet : isMet;
    if (!decides) continue;
    isMet = result;
    // A failure that doesn't count leaves the key alone, and a later success doesn't clear it.
    if (!result) failureKey = requirement.requirementFailedLocKey;
  }
  return isMet;
}

// "UseTags" stands for the mission's own faction. Any other text has to be exactly the name of one.
FactionTag GetRequiredCompanionFaction(const Mission& mission, FactionTag missionFaction) {
  if (mission.requiredDinoFactionSynergy == "UseTags") return missionFaction;
  for (const auto& [name, value] : reflect::valuesOf<FactionTag>())
    if (mission.requiredDinoFactionSynergy == name) return static_cast<FactionTag>(value);
  return FactionTag::None;
}

bool ShouldShowTab(const ChapterGroup& chapterGroup, const IPlayerState& player,
                   const GameContent& gameContent) {
  if (chapterGroup.identifier == "GYMS" || !chapterGroup.isEnabled) return false;
  // One hidden chapter hides the whole tab, while an enabled group without chapters has one.
  return std::ranges::all_of(chapterGroup.chapters, [&](const Chapter& chapter) {
    return Evaluate(chapter.visibilityRequirements, player, gameContent);
  });
}

// Walks backwards, so the first match is the last in the list. The returned pointer refers to an
// element of the chapter and is valid only while the chapter's missions stay in place.
const Mission* TryGetLastAvailableMission(const Chapter* chapter, const UserDataController& userData,
                                          const GameContent& gameContent) {
  if (!chapter) return nullptr;
  // The index is compared before it is decremented, because an unsigned one can't fall below 0 to
  // end the loop.
  for (std::size_t index = chapter->missions.size(); index-- > 0;) {
    const Mission& mission = chapter->missions[index];
    if (Evaluate(mission.requirements, userData, gameContent) &&
        !userData.GetMissionHistoryDataController().IsMissionMaxRepetitionsCompleted(mission))
      return &mission;
  }
  return nullptr;
}

}  // namespace Tessarin::RequirementsUtils
