/*
 * Decides by loop number and then by chance whether a power-up is given.
 */
#include "Data/Missions/BossLoopDraws.h"

#include "Data/Missions/BossFightPoints.h"
#include "engine/maths/Random.h"

namespace Tessarin {

bool DrawPowerUp(const PowerUp& powerUp, std::int32_t completedLoops) {
  if (!Evaluate(powerUp.bossLoopConditions, completedLoops)) return false;
  // Odds of 100 or more succeed without using up a random number; odds of 25 need a draw of at
  // most 0.25.
  return powerUp.oddsPercentage >= 100 ||
         Random::global().floatIn(0, 1) <= static_cast<float>(powerUp.oddsPercentage) * 0.01f;
}

}  // namespace Tessarin
