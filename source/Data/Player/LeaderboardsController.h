#pragma once
#include "Data/Models/Leaderboards.h"

namespace Tessarin {

class BackendCore;

// Which page of a leaderboard to ask for. What is left out is the backend's choice.
struct LeaderboardQuery {
  std::optional<bool> IsWindow;  // The scores around the player's own.
  Text LeaderboardId;
  std::optional<std::int32_t> Limit;
  std::optional<std::int32_t> StartRank;
  std::optional<std::int32_t> LeagueIndex;
};

// All scores that the session has received so far, page after page.
class LeaderboardsController final : public Tracked {
 public:
  // One leaderboard.
  struct Scores {
    using ByRank = std::map<std::int32_t, LeaderboardScore>;

    Map<LeaderboardScore> ScoreByUserId;
    ByRank ScoreByRank;
    // A rank that its player has left keeps the old score.
    std::map<std::int32_t, ByRank> ScoreByRankByLeagueIndex;
    std::map<std::int32_t, std::int32_t> LeagueSizeByLeagueIndex;
    // The score that leads to the next league.
    std::map<std::int32_t, std::int32_t> LeagueThresholdByLeagueIndex;

    // The rank, and null when it is vacated.
    Event<std::int32_t, const LeaderboardScore*> OnPlayerScoreUpdated;

    void Merge(const LeaderboardScores& received);

   private:
    void VacateFormerRank(const LeaderboardScore& score);
  };

  const Map<std::shared_ptr<Scores>>& GetLeaderboards() const { return _leaderboards; }

  // Ends with the request, however that went; the scores are here by then.
  static Task<> SendGetLeaderboardScoresRequestAsync(Ref<BackendCore> backendCore, LeaderboardQuery query);

  // A leaderboard that comes without a list of scores is forgotten.
  void UpdateData(const Map<LeaderboardScores>& received);

  Event<> OnLeaderboardsUpdated;

 private:
  Map<std::shared_ptr<Scores>> _leaderboards;
};

}  // namespace Tessarin
