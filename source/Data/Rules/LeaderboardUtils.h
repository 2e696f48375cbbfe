#pragma once
#include "Data/Models/Leaderboards.h"
#include "GameData/Leaderboards.h"

namespace Tessarin {

enum class LeaderboardSortingMethod { None, ScoreAscending, ScoreDescending };

namespace LeaderboardUtils {

// Equal scores keep their order. An absent list stays absent.
List<LeaderboardScore> Sort(List<LeaderboardScore> leaderboardScores, LeaderboardSortingMethod method);
List<LeaderboardScore> Sort(const LeaderboardScores& leaderboardScores, LeaderboardSortingMethod method);

// Returns the index of the first reward tier that a rank reaches; -1 when there is none.
std::int32_t GetRewardsCriteriaIndexFromRank(const Leaderboard& leaderboardDefinition, std::int32_t rank);

}  // namespace LeaderboardUtils
}  // namespace Tessarin
