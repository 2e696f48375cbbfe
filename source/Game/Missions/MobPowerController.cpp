/*
 * Calculates a table of power ratings per level for each enemy and answers lookups in it in both
 * directions. BuildAllMobPowerLevels() has to run first, since it fills _mobPowerLevels, which the
 * two lookups only read; until then every mob is unknown to them and they return 1. Each table has
 * at least one entry, and both lookups rely on that.
 */
#include "Game/Missions/MobPowerController.h"

#include "Data/Rules/PowerRatingUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"

namespace Tessarin {
namespace {

std::int32_t FindHighestEnemyPower(const GameContent& content) {
  std::optional<std::int32_t> highest;
  for (const auto& [id, group] : content.ChapterGroups)
    for (const Chapter& chapter : group.chapters)
      for (const Mission& mission : chapter.missions)
        for (const MissionDifficulty& difficulty : mission.difficulties)
          highest = std::max(highest.value_or(difficulty.enemyPower), difficulty.enemyPower);
  if (!highest) throw NotFoundError("no mission of the content has a difficulty");
  return *highest;
}

bool IsEnemyDefinition(const Character& character) {
  return character.type == "Mob" || character.type == "Boss" || character.type == "MiniBoss";
}

}  // namespace

void MobPowerController::BuildAllMobPowerLevels() {
  const GameContent& content = _gameDefinitionDataController->GetGameContent();
  const std::int32_t highestPower = FindHighestEnemyPower(content);
  const std::int32_t maxMobLevel = content.GetGameConstants().maxMobLevel;
  FormulaOffsets offsets;

  for (const auto& [id, character] : content.Characters) {
    if (!IsEnemyDefinition(character)) continue;
    std::vector<PowerLevel> levels;
    // The body runs at least once, so even a first level that is too strong gets an entry. With a
    // highest power of 200, the powers 100, 150 and 210 end the table at level 3.
    do {
      const auto level = static_cast<std::int32_t>(levels.size()) + 1;
      offsets["Level"] = level;
      levels.push_back(
          {PowerRatingUtils::GetPowerRating(content, nullptr, &character, *_userDataController, &offsets),
           level});
    } while (levels.back().Level < maxMobLevel && levels.back().Power <= highestPower);
    _mobPowerLevels[character.id] = std::move(levels);
  }
}

std::int32_t MobPowerController::GetMobLevelforPower(std::string_view mobId, std::int32_t power) const {
  const std::vector<PowerLevel>* levels = _mobPowerLevels.find(mobId);
  if (!levels) return 1;
  // The search stops before the last entry, which thereby stands for any power beyond the table.
  // With the powers 100, 150 and 210, a power of 180 finds level 3 above and level 2 below, both
  // 30 away, and the strict comparison picks level 2.
  const auto above = std::find_if(levels->begin(), levels->end() - 1,
                                  [&](const PowerLevel& each) { return each.Power >= power; });
  const auto below = above == levels->begin() ? above : above - 1;
  const auto distance = [&](const PowerLevel& each) { return std::abs(std::int64_t{each.Power} - power); };
  return distance(*above) < distance(*below) ? above->Level : below->Level;
}

std::int32_t MobPowerController::GetMobPowerForLevel(std::string_view mobId, std::int32_t level) const {
  const std::vector<PowerLevel>* levels = _mobPowerLevels.find(mobId);
  if (!levels) return 1;
  return std::ranges::find(levels->begin(), levels->end() - 1, level, &PowerLevel::Level)->Power;
}

}  // namespace Tessarin
