/*
 * Checks that a power-up is drawn only in the boss loops its conditions admit, and there by its
 * percentage odds.
 */
#include "Data/Missions/BossLoopDraws.h"

#include "engine/maths/Random.h"

namespace Tessarin {
namespace {

TEST(BossLoopDrawsTest, PowerUpsComeInTheirLoopsAndByTheirOdds) {
  Random::global() = Random(3);
  // Start 1 with repeat 2 admits loop 3 but not loop 2, and an end of -1 sets no last loop.
  const PowerUp sure{.bossLoopConditions = {.start = 1, .repeat = 2, .end = -1}, .oddsPercentage = 100};
  EXPECT_FALSE(DrawPowerUp(sure, 2));
  EXPECT_TRUE(DrawPowerUp(sure, 3));
  const PowerUp never{.bossLoopConditions = {.start = 1, .repeat = 1, .end = -1}, .oddsPercentage = -1};
  EXPECT_FALSE(DrawPowerUp(never, 3));
  const PowerUp half{.bossLoopConditions = {.start = 2, .end = -1}, .oddsPercentage = 50};
  int drawn = 0;
  for (int i = 0; i < 1000; ++i) drawn += DrawPowerUp(half, 2) ? 1 : 0;
  // The tolerance of 80 is about five standard deviations for 1000 even draws.
  EXPECT_NEAR(drawn, 500, 80);
}

}  // namespace
}  // namespace Tessarin
