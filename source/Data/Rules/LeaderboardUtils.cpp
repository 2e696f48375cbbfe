/*
 * Orders the scores of a leaderboard and finds the reward tier for a rank, where a tier's
 * threshold is either a plain rank or a share of the segment's size.
 */
#include "Data/Rules/LeaderboardUtils.h"

#include "engine/text/Unicode.h"

namespace Tessarin::LeaderboardUtils {
namespace {

bool IsReached(const LeaderboardRewardCriteria& criteria, std::int32_t maxUsers, std::int32_t rank) {
  if (equalsIgnoringCase(criteria.thresholdType, "numerical")) return rank <= criteria.threshold;
  // A leaderboard without a segment has no size of which to take a percentage.
  if (!equalsIgnoringCase(criteria.thresholdType, "percentage") || maxUsers == 0) return false;
  // With a threshold of 10 and 50 users, 500 * 0.01 gives 5, so rank 5 reaches the tier and rank 6
  // doesn't. The product is taken in 64 bits so that it can't overflow before the conversion.
  return static_cast<float>(rank) <= static_cast<float>(std::int64_t{criteria.threshold} * maxUsers) * 0.01f;
}

}  // namespace

List<LeaderboardScore> Sort(List<LeaderboardScore> leaderboardScores, LeaderboardSortingMethod method) {
  const bool isDescending = method == LeaderboardSortingMethod::ScoreDescending;
  if (!isDescending && method != LeaderboardSortingMethod::ScoreAscending) return leaderboardScores;
  std::multimap<std::int64_t, LeaderboardScore> sorted;  // Equal keys stay in the order of insertion.
  // Negated keys turn the ascending map into a descending one without reversing equal scores,
  // which a backward walk would do.
  for (const LeaderboardScore& each : leaderboardScores)
    sorted.emplace(isDescending ? -std::int64_t{each.score} : each.score, each);
  std::ranges::transform(sorted, leaderboardScores.begin(), [](const auto& entry) { return entry.second; });
  return leaderboardScores;
}

List<LeaderboardScore> Sort(const LeaderboardScores& leaderboardScores, LeaderboardSortingMethod method) {
  return Sort(leaderboardScores.scores, method);
}

std::int32_t GetRewardsCriteriaIndexFromRank(const Leaderboard& leaderboardDefinition, std::int32_t rank) {
  const auto& tiers = leaderboardDefinition.rewardsCriteria;
  // The first match wins, so tiers must run from the best to the widest: with limits 10 and then
  // 3, rank 2 would get index 0.
  for (std::size_t index = 0; index < tiers.size(); ++index)
    if (IsReached(tiers[index], leaderboardDefinition.segment.maxUsers, rank))
      return static_cast<std::int32_t>(index);
  return -1;
}

}  // namespace Tessarin::LeaderboardUtils
