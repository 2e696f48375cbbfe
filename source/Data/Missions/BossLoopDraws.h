#pragma once
#include "GameData/BossFights.h"

// What chance gives at the start of a boss fight's loop. Draws come from Random::global().
namespace Tessarin {

// The power-ups that the boss gains after so many completed loops. It keeps persistent ones and applies them
// again with all later ones.
std::vector<const PowerUp*> DrawPowerUps(const BossFight& bossFight, std::int32_t completedLoops);
bool DrawPowerUp(const PowerUp& powerUp, std::int32_t completedLoops);  // The same for one of them.

struct HealthPack {
  std::size_t Spawner = 0;  // An index among the free spawners; each is drawn at most once.
  std::int32_t Heal = 0;
  bool IsPersistent = false;  // stays when the next loop places its own
};

// The health packs of one area, the rest area or the fight area, as long as it has free spawners.
std::vector<HealthPack> DrawHealthPacks(const List<BossLoopHealthPackParams>& areaHealthPacks,
                                        std::int32_t bossLoopNumber, std::size_t freeSpawners);

}  // namespace Tessarin
