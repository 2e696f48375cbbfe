#include "Data/Missions/BossLoopDraws.h"

#include "Data/Missions/BossFightPoints.h"
#include "engine/maths/Random.h"

namespace Tessarin {

static bool ComesTrue(std::int32_t oddsPercentage) {
  return oddsPercentage >= 100 ||
         Random::global().floatIn(0, 1) <= static_cast<float>(oddsPercentage) * 0.01f;
}

bool DrawPowerUp(const PowerUp& powerUp, std::int32_t completedLoops) {
  return Evaluate(powerUp.bossLoopConditions, completedLoops) && ComesTrue(powerUp.oddsPercentage);
}

std::vector<const PowerUp*> DrawPowerUps(const BossFight& bossFight, std::int32_t completedLoops) {
  std::vector<const PowerUp*> powerUps;
  for (const PowerUp& powerUp : bossFight.powerUps)
    if (DrawPowerUp(powerUp, completedLoops)) powerUps.push_back(&powerUp);
  return powerUps;
}

std::vector<HealthPack> DrawHealthPacks(const List<BossLoopHealthPackParams>& areaHealthPacks,
                                        std::int32_t bossLoopNumber, std::size_t freeSpawners) {
  std::vector<std::size_t> free(freeSpawners);
  for (std::size_t i = 0; i < freeSpawners; ++i) free[i] = i;
  std::vector<HealthPack> healthPacks;
  for (const BossLoopHealthPackParams& params : areaHealthPacks) {
    if (!Evaluate(params.bossLoopConditions, bossLoopNumber)) continue;
    for (std::int32_t attempt = 0; attempt < params.pickAmount; ++attempt) {
      if (free.empty()) return healthPacks;
      const RandomHealthPackParams& pack = params.healthPackParams;
      if (!ComesTrue(pack.oddsPercentage)) continue;
      const auto spawner = free.begin() + Random::global().intIn(0, static_cast<std::int32_t>(free.size()));
      healthPacks.push_back({.Spawner = *spawner,
                             .Heal = Random::global().intIn(pack.healMin, pack.healMax),
                             .IsPersistent = params.isPersistent});
      free.erase(spawner);
    }
  }
  return healthPacks;
}

}  // namespace Tessarin
