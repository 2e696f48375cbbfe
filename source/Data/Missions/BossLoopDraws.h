#pragma once
#include "GameData/BossFights.h"

namespace Tessarin {

// Whether the boss gets a power-up after this number of completed loops. Draws from Random::global().
bool DrawPowerUp(const PowerUp& powerUp, std::int32_t completedLoops);

}  // namespace Tessarin
