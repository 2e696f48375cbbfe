#include "Data/Rules/MissionOutcome.h"

#include "GameData/Chapters.h"

namespace Tessarin {
namespace {

bool IsOfFirstVictory(const Reward& reward) {
  return std::ranges::count(reward.itemSpecificData.requirements, "DifficultyNotCompleted",
                            &Requirement::type) > 0;
}

}  // namespace

// The rewards of a run have lost their requirements, so they are known by what the mission promises.
void RemoveRewardsOfFirstVictory(List<Reward>& victoryRewards, const Mission& mission) {
  for (const TagObjectives& objectives : mission.tagObjectives)
    for (const MissionObjectives& objective : objectives.missionObjectives)
      for (const Reward& promised : objective.rewards) {
        if (!IsOfFirstVictory(promised)) continue;
        const auto found = std::ranges::find_if(victoryRewards, [&](const Reward& each) {
          return each.id == promised.id && each.type == promised.type && each.amount == promised.amount;
        });
        if (found != victoryRewards.end()) victoryRewards.erase(found);
      }
}

bool HasWonNoRound(const std::optional<MissionStats>& stats) {
  return stats && stats->bossFightStats && stats->bossFightStats->bossLoopsCompleted == 0;
}

}  // namespace Tessarin
