#pragma once
#include "Data/Models/MissionStats.h"
#include "GameData/Rewards.h"

namespace DataModels {
struct Mission;
}

// The client and the backend decide by the same rules what a defeat brings.
namespace Tessarin {

// In missions in which the hero has to hold out, reaching the second wave gives the rewards of a victory,
// although the mission isn't won.
constexpr bool EarnsVictoryRewards(std::int32_t reachedWave) { return reachedWave >= 2; }

// But not what only the first victory brings: that waits for it.
void RemoveRewardsOfFirstVictory(List<Reward>& victoryRewards, const Mission& mission);

// A boss that is fought for points pays in any case, but only a round makes it a victory.
bool HasWonNoRound(const std::optional<MissionStats>& stats);

}  // namespace Tessarin
