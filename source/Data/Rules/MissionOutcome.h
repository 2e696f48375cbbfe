#pragma once
#include "Data/Models/MissionStats.h"
#include "GameData/Rewards.h"

namespace DataModels {
struct Mission;
struct MissionDifficulty;
}  // namespace DataModels

namespace Tessarin {

struct MissionInfo;

// How a mission has ended. The client and the backend decide by the same rules what that brings.
struct MissionOutcome {
  bool IsWon = false;
  bool IsAbandoned = false;
  // Only for missions in which the hero has to hold out. Counted from 1.
  std::optional<std::int32_t> ReachedWave;

  // Who has to hold out gets the rewards of a victory from the second wave on, although the mission isn't won.
  bool EarnsVictoryRewards() const;
  // Whether he keeps what he has picked up.
  bool KeepsCollectedRewards(const MissionDifficulty& difficulty) const;
  // Returns those of the run itself. What only the first victory brings waits for it.
  List<Reward> ChooseRewards(const MissionInfo& run, const Mission& mission) const;
};

// A boss that is fought for points pays in any case, but only a round makes it a victory.
bool HasWonNoRound(const std::optional<MissionStats>& stats);

}  // namespace Tessarin
