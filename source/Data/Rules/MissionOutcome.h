#pragma once

namespace Tessarin {

// In missions in which the hero has to hold out, reaching the second wave gives the rewards of a victory,
// although the mission isn't won.
constexpr bool EarnsVictoryRewards(std::int32_t reachedWave) { return reachedWave >= 2; }

}  // namespace Tessarin
