/*
 * Turns the way a mission ended into the rewards it pays. EarnsVictoryRewards() is the base of the
 * other two decisions, and being abandoned overrules everything else.
 */
#include "Data/Rules/MissionOutcome.h"

#include "Data/Models/Missions.h"

namespace Tessarin {
namespace {

bool IsOfFirstVictory(const Reward& reward) {
  return std::ranges::count(reward.itemSpecificData.requirements, "DifficultyNotCompleted",
                            &Requirement::type) > 0;
}

// The rewards of a run have lost their requirements, so they are known by what the mission promises.
void RemoveRewardsOfFirstVictory(List<Reward>& victoryRewards, const Mission& mission) {
  for (const TagObjectives& objectives : mission.tagObjectives)
    for (const MissionObjectives& objective : objectives.missionObjectives)
      for (const Reward& promised : objective.rewards) {
        if (!IsOfFirstVictory(promised)) continue;
        // Each promise removes at most one equal reward: if the run holds 100 of a currency twice
        // and one of them is promised for the first victory, the other stays.
        const auto found = std::ranges::find_if(victoryRewards, [&](const Reward& each) {
          return each.id == promised.id && each.type == promised.type && each.amount == promised.amount;
        });
        if (found != victoryRewards.end()) victoryRewards.erase(found);
      }
}

}  // namespace

bool MissionOutcome::EarnsVictoryRewards() const {
  // A missing wave counts as 0, so missions without waves need a real victory.
  return !IsAbandoned && (IsWon || ReachedWave.value_or(0) >= 2);
}

bool MissionOutcome::KeepsCollectedRewards(const MissionDifficulty& difficulty) const {
  return EarnsVictoryRewards() || (!IsAbandoned && difficulty.shouldGiveCollectedRewardsOnFail);
}

List<Reward> MissionOutcome::ChooseRewards(const MissionInfo& run, const Mission& mission) const {
  if (IsAbandoned) return noItems;
  if (!EarnsVictoryRewards()) return run.missionFailedRewards;
  List<Reward> rewards = run.missionRewards;
  // Reached without a win only from the second wave on. The first victory is still to come then,
  // so its rewards are held back.
  if (!IsWon) RemoveRewardsOfFirstVictory(rewards, mission);
  return rewards;
}

bool HasWonNoRound(const std::optional<MissionStats>& stats) {
  // False when there are no statistics or no boss fight, so other missions aren't affected.
  return stats && stats->bossFightStats && stats->bossFightStats->bossLoopsCompleted == 0;
}

}  // namespace Tessarin
