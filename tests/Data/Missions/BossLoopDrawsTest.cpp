#include "Data/Missions/BossLoopDraws.h"

#include <set>

#include "engine/maths/Random.h"
#include "engine/reflection/Records.h"

namespace Tessarin {
namespace {

TEST(BossLoopDrawsTest, PowerUpsComeInTheirLoopsAndByTheirOdds) {
  const auto bossFight = reflect::fromJson<BossFight>(R"({"powerUps": [
      {"id": "sure", "oddsPercentage": 100, "bossLoopConditions": {"start": 1, "end": -1, "repeat": 2}},
      {"id": "never", "oddsPercentage": -1, "bossLoopConditions": {"start": 1, "end": -1, "repeat": 1}},
      {"id": "half", "oddsPercentage": 50, "bossLoopConditions": {"start": 2, "end": -1, "repeat": 0}}]})");
  Random::global() = Random(3);
  ASSERT_EQ(DrawPowerUps(bossFight, 3).size(), 1u);
  EXPECT_EQ(DrawPowerUps(bossFight, 3)[0]->id, "sure");
  std::size_t half = 0;
  for (int i = 0; i < 1000; ++i) half += DrawPowerUps(bossFight, 2).size();
  EXPECT_NEAR(static_cast<double>(half), 500, 80);
}

TEST(BossLoopDrawsTest, HealthPacksTakeEachFreeSpawnerOnce) {
  const auto packs = reflect::fromJson<List<BossLoopHealthPackParams>>(R"([
      {"pickAmount": 2, "isPersistent": true, "bossLoopConditions": {"start": 0, "end": -1, "repeat": 1},
       "healthPackParams": {"healMin": 5, "healMax": 7, "oddsPercentage": 100}},
      {"pickAmount": 9, "bossLoopConditions": {"start": 0, "end": -1, "repeat": 1},
       "healthPackParams": {"healMin": 1, "healMax": 2, "oddsPercentage": 100}}])");
  const auto placed = DrawHealthPacks(packs, 1, 4);
  ASSERT_EQ(placed.size(), 4u);
  std::set<std::size_t> spawners;
  for (const HealthPack& pack : placed) {
    spawners.insert(pack.Spawner);
    EXPECT_TRUE(pack.IsPersistent ? pack.Heal == 5 || pack.Heal == 6 : pack.Heal == 1);
  }
  EXPECT_EQ(spawners, (std::set<std::size_t>{0, 1, 2, 3}));
  EXPECT_TRUE(DrawHealthPacks(packs, 1, 0).empty());
}

}  // namespace
}  // namespace Tessarin
