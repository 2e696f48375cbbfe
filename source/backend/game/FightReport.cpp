/*
 * Turns the statistics of a finished fight into deeds and passes them to report one by one.
 * Defeats and summons are reported for any mission, while damage and completed loops need a boss
 * fight in the content and boss statistics from the client.
 */
#include "backend/game/FightReport.h"

#include "Utilities/Constants/Characters.h"
#include "backend/game/Deed.h"

namespace backend::game {
namespace {

// A character that the content doesn't know is ignored, and so are fallen heroes and companions,
// which aren't enemies.
void reportDefeat(Player& player, const Text& missionId, const Text& characterId) {
  const auto* defeated = player.content.Characters.find(characterId);
  if (!defeated || defeated->type == Constants::CharacterTypes::kHero ||
      defeated->type == Constants::CharacterTypes::kCompanion)
    return;
  report(player,
         {"enemyDefeated",
          {{"missionId", missionId}, {"characterId", characterId}, {"characterType", defeated->type}}});
}

// Reports the deed once for each of the first loops, with that loop's amount.
void reportByLoop(Player& player, Deed deed, const List<float>& amounts, std::int32_t loops) {
  // Loops are numbered from 0. Amounts of 120, 80 and 40 with 2 loops give loopCount "0" with 120
  // and "1" with 80; the third is left out. std::cmp_less keeps a negative loop count from turning
  // into a huge unsigned number. Loops with an amount of 0 are dropped by report.
  for (std::size_t loop = 0; loop < amounts.size() && std::cmp_less(loop, loops); ++loop) {
    deed.parameters["loopCount"] = std::to_string(loop);
    deed.amount = toInt(amounts[loop]);
    report(player, deed);
  }
}

// The caller must have checked that stats.bossFightStats has a value, because it is dereferenced
// here.
void reportBossFight(Player& player, const Text& missionId, const BossFight& fight,
                     const MissionStats& stats) {
  const auto damageBy = [&](const char* type) {
    return Deed{"bossDamage", {{"missionId", missionId}, {"characterType", type}}};
  };
  for (const HeroMissionStats& hero : stats.heroes)
    reportByLoop(player, damageBy("Hero"), hero.damageDealtPerLoop, fight.numLoops);
  for (const CompanionMissionStats& companion : stats.companions)
    reportByLoop(player, damageBy("Companion"), companion.damageDealtPerLoop, fight.numLoops);

  const auto& [loopsCompleted, secondsLeft] = *stats.bossFightStats;
  const Deed completion{"bossLoopCompleted", {{"missionId", missionId}, {"missionState", "Successful"}}};
  // A client that names 5 completed loops for a fight of 3 gets 3 reported, or fewer if
  // secondsLeft is shorter.
  reportByLoop(player, completion, secondsLeft, std::min(loopsCompleted, fight.numLoops));
}

}  // namespace

void reportFight(Player& player, const Mission& mission, const MissionStats& stats) {
  const Text& missionId = mission.identifier;
  for (const CharacterDefeatedMissionStats& defeat : stats.defeats)
    reportDefeat(player, missionId, defeat.characterId);
  for (const CompanionMissionStats& companion : stats.companions) {
    const Map<Text> parameters{{"missionId", missionId}, {"characterId", companion.id}};
    report(player, {"companionSummoned", parameters, companion.summonCount});
  }
  const BossFight* fight = player.content.BossFights.find(mission.bossFightId);
  if (fight && stats.bossFightStats) reportBossFight(player, missionId, *fight, stats);
}

}  // namespace backend::game
