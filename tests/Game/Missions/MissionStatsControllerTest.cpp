/*
 * Feeds damage, summons, defeats and boss loops into a statistics controller and checks the report
 * it builds. The chosen hero and companions have rows from the start, and a companion that was not
 * chosen is appended when it first appears. In a boss fight, damage goes to its loop's slot or,
 * failing that, to the plain total.
 */
#include "Game/Missions/MissionStatsController.h"

#include <gtest/gtest.h>

#include "Game/Combat/ActionModeCharacterData.h"

namespace Tessarin {
namespace {

const Text companions[] = {"Comp_Raptor", "Comp_Bear"};

TEST(MissionStatsControllerTest, EveryChosenCharacterIsListedAndAKillerMayBeUnknown) {
  MissionStatsController stats("Hero_Mara", companions);
  stats.AddCompanionSummoned("Comp_Bear");
  stats.AddHeroDamageDealt("Hero_Mara", 10, std::nullopt);
  ActionModeCharacterData guard, hero;
  guard.CharacterId = "Mob_Guard";
  hero.CharacterId = "Hero_Mara";
  stats.AddCharacterDefeated(guard, &hero);
  stats.AddCharacterDefeated(guard, nullptr);

  const MissionStats report = stats.GetMissionStats();
  ASSERT_EQ(report.heroes.size(), 1);
  EXPECT_EQ(report.heroes[0].damageDealt, 10);
  EXPECT_FALSE(report.heroes[0].damageDealtPerLoop.present());
  ASSERT_EQ(report.companions.size(), 2);
  EXPECT_EQ(report.companions[0].id, "Comp_Raptor");
  EXPECT_EQ(report.companions[0].summonCount, 0);
  EXPECT_EQ(report.companions[1].summonCount, 1);
  EXPECT_EQ(report.defeats[0].attackerId, "Hero_Mara");
  EXPECT_EQ(report.defeats[1].attackerId, "");
  EXPECT_FALSE(report.bossFightStats);
}

TEST(MissionStatsControllerTest, ABossFightCountsDamageByLoop) {
  MissionStatsController stats("Hero_Mara", companions);
  stats.InitializeBossFightStats(3);
  stats.AddHeroDamageDealt("Hero_Mara", 40, 1);
  stats.AddHeroDamageDealt("Hero_Mara", 10, 3);  // There is no such loop.
  // Comp_Late first appears after the loops were set up, so it has no slots per loop and its 5
  // lands in the plain total.
  stats.AddCompanionDamageDealt("Comp_Late", 5, 1);
  stats.SetBossLoopCompleted(1, 12);
  // Reporting loop 0 after loop 1 must not lower the count, which is the highest loop number plus
  // one: 1 gives 2, and 3 later gives 4 although loop 2 was skipped.
  stats.SetBossLoopCompleted(0, 30);

  const MissionStats report = stats.GetMissionStats();
  EXPECT_EQ(report.heroes[0].damageDealtPerLoop, (List<float>{0, 40, 0}));
  EXPECT_EQ(report.heroes[0].damageDealt, 10);
  EXPECT_FALSE(report.companions[2].damageDealtPerLoop.present());
  EXPECT_EQ(report.companions[2].damageDealt, 5);
  EXPECT_EQ(report.bossFightStats->bossLoopsCompleted, 2);
  EXPECT_EQ(report.bossFightStats->bossLoopRemainingTimes, (List<float>{30, 12, 0}));

  stats.SetBossLoopCompleted(3, 5);  // A loop more than the fight should have.
  EXPECT_EQ(stats.GetMissionStats().bossFightStats->bossLoopsCompleted, 4);
}

}  // namespace
}  // namespace Tessarin
