#pragma once

namespace Tessarin {

struct LeaderboardScore {
  Text id;
  Text playerName;
  std::int32_t rank = 0;
  std::int32_t score = 0;
  std::int32_t leagueRank = 0;
  std::int32_t leagueIndex = 0;
};

// Some scores of a leaderboard, and the player's own position.
struct LeaderboardScores {
  Text id;
  std::int32_t leagueSize = 0;
  std::int32_t leagueIndex = 0;
  std::int32_t nextLeagueThreshold = 0;
  List<LeaderboardScore> scores;
};

}  // namespace Tessarin
