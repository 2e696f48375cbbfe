/*
 * Checks how pages of scores merge into a stored leaderboard, how scores are sorted and which
 * reward tier a rank earns. Scores are kept by rank and by rank within a league, and each change
 * of a rank is told, including ranks left empty. The sorting and tier tests call the utilities
 * directly, without any player data.
 */
#include "Data/Player/LeaderboardsController.h"
#include "Data/Rules/LeaderboardUtils.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

using LeaderboardsTest = PlayerDataTest;

TEST_F(LeaderboardsTest, PagesAddUpAndPlayersWhoSwapRanksBothStay) {
  AnswerWith("/leaderboard/getScores",
             R"({"updatedData": {"leaderboardScores": {"Hunt": {"leagueIndex": 2, "leagueSize": 50,
      "nextLeagueThreshold": 900, "scores": [{"id": "a", "rank": 1}, {"id": "b", "rank": 2}, {"id": "c", "rank": 5, "leagueRank": 3}]}}}})");
  resultOf(LeaderboardsController::SendGetLeaderboardScoresRequestAsync(
      backendCore.get(), {.LeaderboardId = "Hunt", .Limit = 3}));
  const auto& leaderboards = userData->GetLeaderboardsController().GetLeaderboards();
  const auto hunt = leaderboards.at("Hunt");
  // Player "c" is found under its league rank 3, not its rank 5, and has received the league index
  // of the answer around it.
  EXPECT_EQ(hunt->ScoreByRankByLeagueIndex.at(2).at(3).leagueIndex, 2);

  std::string story;
  hunt->OnPlayerScoreUpdated.add(&log, [&](int rank, const LeaderboardScore* score) {
    story += format("{0}{1} ", rank, score ? score->id : "-");
  });
  Update(
      R"("leaderboardScores": {"Hunt": {"leagueIndex": 2, "scores": [{"id": "b", "rank": 1}, {"id": "a", "rank": 2}, {"id": "c", "rank": 3}]}})");
  // Moving "b" to rank 1 empties rank 2, which "a" then takes. Its old rank 1 is not reported
  // empty, because "b" holds it by then; clearing it would lose "b". Last, "c" leaves 5 for 3.
  EXPECT_EQ(story, "2- 1b 2a 5- 3c ");
  EXPECT_EQ(hunt->ScoreByRank.size(), 3);
  // The second update sends no threshold, and the known one is kept.
  EXPECT_EQ(hunt->LeagueThresholdByLeagueIndex.at(2), 900);

  // An entry without any content removes the whole leaderboard.
  Update(R"("leaderboardScores": {"Hunt": {}})");
  EXPECT_TRUE(leaderboards.empty());
}

TEST(LeaderboardUtils, EqualScoresKeepTheirOrder) {
  const auto sorted = [](LeaderboardSortingMethod method) {
    std::string ids;
    for (const auto& each : LeaderboardUtils::Sort(
             List<LeaderboardScore>{
                 {.id = "a", .score = 5}, {.id = "b", .score = 9}, {.id = "c", .score = 5}},
             method))
      ids += each.id;
    return ids;
  };
  EXPECT_EQ(sorted(LeaderboardSortingMethod::None), "abc");
  // "a" and "c" both score 5 and stay in that order in either direction, so only "b" moves.
  EXPECT_EQ(sorted(LeaderboardSortingMethod::ScoreAscending), "acb");
  EXPECT_EQ(sorted(LeaderboardSortingMethod::ScoreDescending), "bac");
  // An absent list stays absent instead of turning into an empty one.
  EXPECT_FALSE(
      LeaderboardUtils::Sort(LeaderboardScores(), LeaderboardSortingMethod::ScoreAscending).present());
}

TEST(LeaderboardUtils, ARankGetsTheFirstTierThatItReaches) {
  Leaderboard board{
      .rewardsCriteria = {{"Numerical", 1}, {"other", 99}, {"numerical", 10}, {"Percentage", 50}},
      .segment = {100}};
  // Rank 7 skips the tier of unknown type, although 99 would admit it, and reaches "numerical",
  // whose case doesn't matter. Rank 50 is just within 50 percent of 100, and 51 reaches nothing.
  for (const auto& [rank, tier] : {std::pair(1, 0), {7, 2}, {50, 3}, {51, -1}})
    EXPECT_EQ(LeaderboardUtils::GetRewardsCriteriaIndexFromRank(board, rank), tier) << rank;
  // Without a segment size a percentage can't be worked out, so rank 11, which is past the
  // numerical 10, gets no tier.
  board.segment = {};
  EXPECT_EQ(LeaderboardUtils::GetRewardsCriteriaIndexFromRank(board, 11), -1);
}

}  // namespace
}  // namespace Tessarin
