/*
 * Decides whether the requirements of a tip fit a lost fight. Meets() lets TryAnswer() settle the
 * types about the team from the fight's statistics, the player's characters and the content, and
 * leaves the rest to RequirementsUtils. The private helpers compare level, rank and power with
 * what the difficulty expects. Nothing is stored between calls, so each answer reflects the
 * player's data at that moment.
 */
#include "Data/Rules/LostFight.h"

#include "Data/Player/UserDataController.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "engine/text/Parse.h"

namespace Tessarin {

// Works on its own copy of the list, because answered requirements are overwritten with a constant
// type. That way the general evaluation still combines them with the others.
bool LostFight::Meets(List<Requirement> requirements) const {
  for (Requirement& each : requirements)
    if (const auto answer = TryAnswer(each)) each.type = *answer ? "AlwaysTrue" : "AlwaysFalse";
  return RequirementsUtils::Evaluate(requirements, _player, _content);
}

// Returns nullopt for what it can't decide; Meets() then leaves the requirement as it was.
std::optional<bool> LostFight::TryAnswer(const Requirement& requirement) const {
  const std::string_view type = requirement.type;
  if (!type.starts_with("Team")) return std::nullopt;
  const auto can = [this](const auto& member) { return CanLevelUp(member.id); };
  const List<HeroMissionStats>& heroes = _stats.heroes;
  const List<CompanionMissionStats>& companions = _stats.companions;
  // all_of is true for an empty list, so without the first test a hero who came alone would count
  // as having called nobody.
  if (type == "TeamNotCalled")
    return !companions.empty() &&
           std::ranges::all_of(companions, [](const auto& each) { return each.summonCount == 0; });
  if (type == "TeamIsAlone") return IsAlone();
  if (type == "TeamNeedsRank")
    return std::ranges::any_of(companions, [this](const auto& each) { return NeedsRank(each.id); });
  // The types above need no value; those below read the first one.
  if (requirement.values.empty())
    return std::nullopt;  // Newer content may ask what this client doesn't know.
  const Text& value = requirement.values[0];
  if (type == "TeamCanLevelUp")
    return value == Constants::CharacterTypes::kHero ? std::ranges::any_of(heroes, can)
                                                     : std::ranges::any_of(companions, can);
  if (type == "TeamLacks")
    return std::ranges::none_of(heroes, [&](const HeroMissionStats& each) { return each.id == value; }) &&
           std::ranges::none_of(companions, [&](const CompanionMissionStats& each) {
             // The statistics hold the id without the prefix that the content's companions have. A
             // companion that the content doesn't know counts as lacking the synergy.
             const CompanionData* companion = _content.Companions.find("Comp_" + each.id);
             return companion && companion->synergy == value;
           });
  if (type == "TeamIsWeak") return FindHelpForWeakHero() == value.view();
  // A value that isn't a number counts as 0 levels, so being at the mission's level is then
  // enough.
  if (type == "TeamIsEarly")
    return std::ranges::any_of(
        heroes, [&](const HeroMissionStats& each) { return IsEarly(each.id, parseInt(value).value_or(0)); });
  return std::nullopt;
}

bool LostFight::IsAlone() const {
  return _stats.companions.empty() &&
         std::ranges::any_of(_player.GetOwnedCharacters(), [this](const auto& each) {
           const Character* definition = _content.Characters.find(each.key);
           return definition && definition->type == Constants::CharacterTypes::kCompanion;
         });
}

bool LostFight::IsEarly(const Text& heroId, std::int32_t levels) const {
  const CharacterSplinteredState* hero = _player.GetOwnedCharacters().find(heroId);
  // With a mission level of 10 and levels of 3, a hero of level 7 is early and one of level 8
  // isn't. The power must be lower as well.
  return hero && !_isGivenUp && hero->data.level + levels <= _difficulty.playerProgressionLevel &&
         GetPower(*hero) < static_cast<float>(_difficulty.GetShownPower());
}

float LostFight::GetPower(const CharacterSplinteredState& hero) const {
  return static_cast<float>(
      PowerRatingUtils::GetPowerRating(_content, &hero, nullptr, _player, nullptr, _missionFaction));
}

bool LostFight::IsTooWeak(const CharacterSplinteredState& hero) const {
  // The rating decides here, while IsEarly() compares the two powers directly, so the two needn't
  // agree.
  return PowerRatingUtils::GetDifficultyRating(_content, GetPower(hero),
                                               static_cast<float>(_difficulty.GetShownPower())) == "Hard";
}

std::string_view LostFight::FindHelpForWeakHero() const {
  const CharacterSplinteredState* hero =
      _stats.heroes.empty() ? nullptr : _player.GetOwnedCharacters().find(_stats.heroes.front().id);
  // Only the first hero of the fight is looked at.
  if (!hero || IsAlone() || !IsTooWeak(*hero)) return "";
  // The weak hero needs no exclusion from this search, since IsTooWeak() has just held for him.
  // Another hero comes before a new level, and earlier missions are the last resort.
  for (const auto& [id, other] : _player.GetOwnedCharacters())
    if (const Character* definition = _content.Characters.find(id);
        definition && definition->type == Constants::CharacterTypes::kHero && !IsTooWeak(other))
      return "AnotherHero";
  return CanLevelUp(hero->data.definitionId) ? "NewLevel" : "EarlierMissions";
}

// False for a character that the player doesn't own or the content doesn't know, at the present
// maximum level, or when the wallet can't pay for the next level.
bool LostFight::CanLevelUp(const Text& characterId) const {
  const CharacterSplinteredState* state = _player.GetOwnedCharacters().find(characterId);
  const Character* definition = _content.Characters.find(characterId);
  if (!state || !definition || UserDataUtils::IsAtCurrentMaxLevel(*definition, *state, _content))
    return false;
  return UserDataUtils::CanAfford(
      UserDataUtils::GetLevelUpCosts(*definition, *state, _content, state->data.level), _player);
}

bool LostFight::NeedsRank(const Text& characterId) const {
  const CharacterSplinteredState* state = _player.GetOwnedCharacters().find(characterId);
  const Character* definition = _content.Characters.find(characterId);
  // The last test tells a creature that is stuck at its rank from one that could still gain
  // levels; the one before it makes sure that there is a rank left to gain.
  return state && definition && state->data.level < _difficulty.playerProgressionLevel &&
         state->data.rank < UserDataUtils::GetMaxRank(*definition, _content) &&
         UserDataUtils::IsAtCurrentMaxLevel(*definition, *state, _content);
}

}  // namespace Tessarin
