#pragma once

namespace Tessarin {

// Whoever has to hold out and reaches the second wave gets the rewards of a victory, though the mission isn't won.
constexpr bool EarnsVictoryRewards(std::int32_t reachedWave) { return reachedWave >= 2; }

}  // namespace Tessarin
