/*
 * Collects the statistics of one mission: damage by character, defeats and the loops of a boss
 * fight. Heroes and companions are kept in maps by id while the mission runs, and
 * GetMissionStats() copies them into the lists of the result. InitializeBossFightStats() has to
 * come before damage and times can be recorded per loop.
 */
#include "Game/Missions/MissionStatsController.h"

#include "Game/Combat/ActionModeCharacterData.h"

namespace Tessarin {
namespace {

template <class Stats>
Stats& FindOrAddStats(Map<Stats>& all, std::string_view id) {
  // The lookup adds a missing entry, which then needs its id because the map's key isn't part of
  // the copied result.
  Stats& stats = all[id];
  stats.id = id;
  return stats;
}

template <class Stats>
void AddDamageDealt(Stats& stats, float damage, std::optional<int> loop) {
  // With three slots, loop 2 goes to the last one. Loop 3, a negative loop or none at all adds to
  // the general damage, so no damage is lost.
  const bool isCounted = loop && *loop >= 0 && *loop < std::ssize(stats.damageDealtPerLoop);
  (isCounted ? stats.damageDealtPerLoop[*loop] : stats.damageDealt) += damage;
}

List<float> MakeLoopSlots(int loopCount) {
  List<float> slots = noItems;
  for (int loop = 0; loop < loopCount; ++loop) slots.push_back(0);
  return slots;
}

}  // namespace

MissionStatsController::MissionStatsController(std::string_view heroId, std::span<const Text> companionIds) {
  // The lookups are made for their side effect: characters who never deal damage get an entry,
  // too.
  GetHeroStats(heroId);
  for (const Text& id : companionIds) GetCompanionStats(id);
}

MissionStats MissionStatsController::GetMissionStats() const {
  // Works on a copy, so repeated calls don't add the characters twice.
  MissionStats stats = _stats;
  for (const auto& [id, hero] : _heroes) stats.heroes.push_back(hero);
  for (const auto& [id, companion] : _companions) stats.companions.push_back(companion);
  return stats;
}

void MissionStatsController::AddHeroDamageDealt(std::string_view heroId, float damageDealt,
                                                std::optional<int> loopCount) {
  AddDamageDealt(GetHeroStats(heroId), damageDealt, loopCount);
}

void MissionStatsController::AddCompanionDamageDealt(std::string_view companionId, float damageDealt,
                                                     std::optional<int> loopCount) {
  AddDamageDealt(GetCompanionStats(companionId), damageDealt, loopCount);
}

void MissionStatsController::AddCharacterDefeated(const ActionModeCharacterData& character,
                                                  const ActionModeCharacterData* attacker) {
  _stats.defeats.push_back(
      {.characterId = character.CharacterId, .attackerId = attacker ? attacker->CharacterId : ""});
}

void MissionStatsController::InitializeBossFightStats(int loopCount) {
  // An existing count of completed loops is kept, while the times and the damage per loop start
  // again at zero. Characters added later get no slots here.
  if (!_stats.bossFightStats) _stats.bossFightStats.emplace();
  _stats.bossFightStats->bossLoopRemainingTimes = MakeLoopSlots(loopCount);
  for (auto& [id, hero] : _heroes) hero.damageDealtPerLoop = MakeLoopSlots(loopCount);
  for (auto& [id, companion] : _companions) companion.damageDealtPerLoop = MakeLoopSlots(loopCount);
}

void MissionStatsController::SetBossLoopCompleted(int loopCount, float remainingTime) {
  if (!_stats.bossFightStats) return;
  // Binds by position, so it relies on the struct having exactly these two fields in this order.
  auto& [completed, remainingTimes] = *_stats.bossFightStats;
  // The loop is counted from zero, so finishing loop 2 means three completed loops. The maximum
  // keeps a late report of an earlier loop from lowering the count.
  completed = std::max(completed, loopCount + 1);
  // The fight may have more loops than its definition says.
  if (loopCount >= 0 && loopCount < std::ssize(remainingTimes)) remainingTimes[loopCount] = remainingTime;
}

HeroMissionStats& MissionStatsController::GetHeroStats(std::string_view id) {
  return FindOrAddStats(_heroes, id);
}
CompanionMissionStats& MissionStatsController::GetCompanionStats(std::string_view id) {
  return FindOrAddStats(_companions, id);
}

}  // namespace Tessarin
