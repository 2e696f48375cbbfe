/*
 * Builds up a record of each leaderboard from the pages that the backend sends. UpdateData() drops
 * a leaderboard or hands its page to Merge(), which files each score by user, by rank and by
 * league rank, so that later pages add to earlier ones. Sending a request only waits for its end;
 * the scores arrive through UpdateData().
 */
#include "Data/Player/LeaderboardsController.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Requests/Player.h"

namespace Tessarin {

void LeaderboardsController::Scores::Merge(const LeaderboardScores& received) {
  const std::int32_t league = received.leagueIndex;
  for (LeaderboardScore score : received.scores) {
    score.leagueIndex = league;
    // Has to run before the maps are written, because it finds the former rank in ScoreByUserId.
    // If B moves from 2 to 1 and A from 1 to 2, B clears rank 2 and takes 1; A then leaves rank 1
    // alone, as B holds it.
    VacateFormerRank(score);
    ScoreByUserId[score.id] = score;
    ScoreByRank[score.rank] = score;
    ScoreByRankByLeagueIndex[league][score.leagueRank] = score;
    // Points to the loop's copy, so handlers may use it only during the call.
    OnPlayerScoreUpdated(score.rank, &score);
  }
  LeagueSizeByLeagueIndex[league] = received.leagueSize;
  // Zero or less keeps the threshold that is already known.
  if (received.nextLeagueThreshold > 0) LeagueThresholdByLeagueIndex[league] = received.nextLeagueThreshold;
}

void LeaderboardsController::Scores::VacateFormerRank(const LeaderboardScore& score) {
  LeaderboardScore* held = ScoreByUserId.find(score.id);
  if (!held || held->rank == score.rank) return;
  const std::int32_t formerRank = std::exchange(*held, score).rank;
  // Another player of the same page may have taken that rank already.
  const auto slot = ScoreByRank.find(formerRank);
  if (slot == ScoreByRank.end() || slot->second.id != score.id) return;
  ScoreByRank.erase(slot);
  OnPlayerScoreUpdated(formerRank, nullptr);
}

Task<> LeaderboardsController::SendGetLeaderboardScoresRequestAsync(Ref<BackendCore> backendCore,
                                                                    LeaderboardQuery query) {
  const auto request = backendCore->CreateRequest<GetLeaderboardScoresRequest>();
  request->data.query = {query.IsWindow, query.LeaderboardId, query.Limit, query.StartRank,
                         query.LeagueIndex};
  co_await backendCore->ManagedSend(request);
}

void LeaderboardsController::UpdateData(const Map<LeaderboardScores>& received) {
  for (const auto& [id, page] : received) {
    if (!page.scores.present()) {
      _leaderboards.erase(id);
      continue;
    }
    if (!_leaderboards.contains(id)) _leaderboards[id] = std::make_shared<Scores>();
    _leaderboards.at(id)->Merge(page);
  }
  OnLeaderboardsUpdated();
}

}  // namespace Tessarin
