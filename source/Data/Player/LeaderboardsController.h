#pragma once
#include "Data/Models/Leaderboards.h"

namespace Tessarin {

class BackendCore;

// The page of a leaderboard to request. The backend chooses the values that are absent.
struct LeaderboardQuery {
  std::optional<bool> IsWindow;  // Requests the scores around the player's own.
  Text LeaderboardId;
  std::optional<std::int32_t> Limit;
  std::optional<std::int32_t> StartRank;
  std::optional<std::int32_t> LeagueIndex;
};

// All scores that this session has received, page after page.
class LeaderboardsController final : public Tracked {
 public:
  // The scores of one leaderboard.
  struct Scores {
    using ByRank = std::map<std::int32_t, LeaderboardScore>;

    Map<LeaderboardScore> ScoreByUserId;
    ByRank ScoreByRank;
    // When a player leaves a rank, it keeps the old score until a new one comes.
    std::map<std::int32_t, ByRank> ScoreByRankByLeagueIndex;
    std::map<std::int32_t, std::int32_t> LeagueSizeByLeagueIndex;
    // The score with which a player reaches the next league.
    std::map<std::int32_t, std::int32_t> LeagueThresholdByLeagueIndex;

    // Passes the rank and its score, or null when nobody has the rank any more.
    Event<std::int32_t, const LeaderboardScore*> OnPlayerScoreUpdated;

    void Merge(const LeaderboardScores& received);

   private:
    void VacateFormerRank(const LeaderboardScore& score);
  };

  const Map<std::shared_ptr<Scores>>& GetLeaderboards() const { return _leaderboards; }

  // Ends with the request, whatever its result. By then the scores are available here.
  static Task<> SendGetLeaderboardScoresRequestAsync(Ref<BackendCore> backendCore, LeaderboardQuery query);

  // A leaderboard that has no list of scores in the answer is removed.
  void UpdateData(const Map<LeaderboardScores>& received);

  Event<> OnLeaderboardsUpdated;

 private:
  Map<std::shared_ptr<Scores>> _leaderboards;
};

}  // namespace Tessarin
