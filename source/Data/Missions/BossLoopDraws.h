#pragma once
#include "GameData/BossFights.h"

namespace Tessarin {

// Whether the boss gains a power-up after so many completed loops. Draws from Random::global().
bool DrawPowerUp(const PowerUp& powerUp, std::int32_t completedLoops);

}  // namespace Tessarin
