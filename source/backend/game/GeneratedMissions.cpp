/*
 * Builds the daily missions and event missions whose difficulty follows the player's progress.
 * updateGeneratedMissions walks through the content and keeps, for each such mission, one
 * generated part per cycle in the player's record. The identity, rewards and costs come from the
 * template in the content, and the strength from the hardest story difficulty that the player has
 * won.
 */
#include "backend/game/GeneratedMissions.h"

#include "Data/Requests/Missions.h"
#include "backend/game/Events.h"
#include "backend/game/Game.h"
#include "backend/game/Stage.h"
#include "engine/reflection/Enumeration.h"

namespace backend::game {
namespace {

// Returns at least the difficulty of the template.
const MissionDifficulty& hardestWon(const Player& player, const MissionDifficulty& least) {
  // Only a strictly higher enemy power replaces the current choice. With a template of 100,
  // completed difficulties of 250 and 400 and an uncompleted one of 600, the result is 400.
  // Histories of missions that have left the content are skipped.
  const MissionDifficulty* hardest = &least;
  for (const auto& [missionId, part] : player.record.histories) {
    const Mission* mission = player.content.TryGetMissionFromId(missionId);
    if (!mission || mission->type != reflect::nameOf(MissionType::Story)) continue;
    for (const MissionDifficulty& difficulty : mission->difficulties)
      if (difficulty.enemyPower > hardest->enemyPower && player.IsDifficultyCompleted(difficulty.id))
        hardest = &difficulty;
  }
  return *hardest;
}

template <class T>
T anyOf(const List<T>& candidates, Random& random) {
  // Without candidates the result is an empty value, and no number is drawn.
  if (candidates.empty()) return {};
  return candidates[static_cast<std::size_t>(random.intIn(0, capped(std::ssize(candidates))))];
}

GeneratedMissionServerData generate(Player& player, const Stage& stage) {
  const MissionDifficulty& hardest = hardestWon(player, stage.difficulty);
  List<TagObjectives> objectives;
  // At progression level 10, an objective that requires 10 stays and one that requires 12 is left
  // out.
  for (const TagObjectives& each : stage.mission.tagObjectives)
    if (each.playerProgressionLevelRequirement <= hardest.playerProgressionLevel) objectives.push_back(each);
  // Both draws below share this generator. Braced initialisers are evaluated in order, so the
  // biome is drawn first and the objective second.
  Random random = player.newRandom();
  return {.identifier = stage.mission.identifier.view(),
          .type = stage.mission.type,
          .difficulty = {.id = stage.difficulty.id,
                         .type = stage.difficulty.type,
                         .rewards = stage.rewards(player),
                         .failureRewards = stage.failureRewards(player),
                         .enemyPower = hardest.enemyPower,
                         .playerProgressionLevel = hardest.playerProgressionLevel,
                         .costList = {stage.costs(player)}},
          .biomeLocation = anyOf(stage.mission.biomeLocations, random),
          .requirements = stage.mission.requirements,
          .tagObjective = anyOf(objectives, random)};
}

// The map shows the missions of an event also to those who can't play them yet, and tells them what to do first.
bool isShown(const Player& player, const Stage& stage) {
  return stage.isOpen(player) || (stage.mission.type == reflect::nameOf(MissionType::EventGenerated) &&
                                  isEventOpen(player, stage.group.eventId));
}

void updateGeneratedMission(Player& player, const Stage& stage) {
  const Text& id = stage.mission.identifier;
  PlayerRecord& record = player.record;
  // The end of the current cycle serves as its name. If 172800 is stored, the mission stays while
  // the next reset is 172800 and is built anew once that becomes 259200.
  const std::int64_t cycleEnd = stage.mission.GetNextResetTime(player.exactTime());
  const bool isWanted = isShown(player, stage);
  // A mission that is no longer shown goes at once. If it returns in the same cycle, it is
  // generated again.
  if (!isWanted || record.generatedUntil[id] != cycleEnd) record.generatedMissions.erase(id);
  // Within a cycle the mission stays as it is, even if the player wins a harder story mission
  // meanwhile.
  if (!isWanted || record.generatedMissions.contains(id)) return;

  auto part = player.newPart<GeneratedMissionSplinteredState>("generatedMission", id);
  part.data = generate(player, stage);
  record.generatedMissions[id] = std::move(part);
  record.generatedUntil[id] = cycleEnd;
}

// Nothing needs to be generated here, because catchUp has already done so before this function
// runs.
void describeDailyMission(const GetDailyMissionRequest&, Player& player) {
  player.repeat(Subject::GeneratedMissions);
}

}  // namespace

void answerGeneratedMissions(Game& game) { game.answer(describeDailyMission); }

// The client replaces the mission's first difficulty with the generated one.
void updateGeneratedMissions(Player& player) {
  // A mission without difficulties is passed over, since its first one is the template.
  for (const auto& [groupId, group] : player.content.ChapterGroups)
    for (const Chapter& chapter : group.chapters)
      for (const Mission& mission : chapter.missions)
        if (isGenerated(mission) && !mission.difficulties.empty())
          updateGeneratedMission(player, {group, chapter, mission, mission.difficulties.front()});
}

// Missions of other types keep the difficulties of the content.
bool isGenerated(const Mission& mission) {
  return mission.type == reflect::nameOf(MissionType::Daily) ||
         mission.type == reflect::nameOf(MissionType::EventGenerated);
}

}  // namespace backend::game
