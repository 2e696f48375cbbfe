/*
 * Plays the timed events against a backend in the same process and checks what they leave in the
 * player's record and in the answers. The tests shift the clock with wait, which also takes
 * negative spans, send the requests of the game and then compare scores, letters, achievements and
 * purchases. The dates come from EventDates, whose occurrences count from 0, so many waits are
 * written as a target time minus now(). A storm is running when a test begins, the tide follows a
 * week later and the next storm after two weeks.
 */
#include "Data/Requests/Challenges.h"
#include "Data/Requests/Inbox.h"
#include "Data/Requests/Store.h"
#include "Data/Rules/EventDates.h"
#include "support/BackendPlayerTest.h"

namespace backend::game {
namespace {

class BackendEventsTest : public BackendPlayerTest {
 protected:
  // The mark belongs to the current player only. After logInAnew there is a new one, so tests that
  // log in anew set it again before they win a fight.
  BackendEventsTest() { markAsWon({"Mission_Harbour_01"}); }

  // The leaderboardId of the query is overwritten here, so a caller chooses only the page. at()
  // throws if the answer lacks this ranking.
  LeaderboardScores scores(GetLeaderboardScoresRequest::Query query) {
    query.leaderboardId = "Leaderboard_Storm";
    return send(GetLeaderboardScoresRequest{.query = query})
        .updatedData.leaderboardScores.at("Leaderboard_Storm");
  }
  // A window of one entry leaves only the player himself, which the comparison of the ids confirms
  // before a test relies on the entry.
  LeaderboardScore ownScore() {
    const LeaderboardScore own = scores({.isWindow = true, .limit = 1}).scores[0];
    EXPECT_EQ(own.id, userId);
    return own;
  }
  // Asks for the player's time instead of the machine's, because wait shifts what the backend
  // takes for the present. Only with this value does "target - now()" lead to the target.
  std::int64_t now() {
    std::int64_t time = 0;
    server->withPlayer(userId, [&](const Player& player) { time = player.now(); });
    return time;
  }
  std::optional<std::int64_t> expiryOf(const Text& letterTitle) {
    for (const auto& [key, letter] : record().messages)
      if (letter.message.title == letterTitle) return letter.expireAt;
    return std::nullopt;
  }
  // The request has to go first: dataUpdated is read for the requirements that came with its
  // answer.
  bool isHuntOpen() {
    send(GetEventDataRequest{.path = {"Event_Hunt"}});
    const auto state = reflect::fromJson<EventRequirementsSplinteredState>(dataUpdated["eventRequirements"]);
    return state.data.eventRequirementStates.at("Event_Hunt").areRequirementsMet;
  }
};

TEST_F(BackendEventsTest, ABossFightScoresByLoop) {
  start("Mission_Storm_01");
  // The hero's loops weigh 1, 2 and 3, and the fourth, 1e9, adds nothing; neither does the
  // companion's -500. Of the boss entries 30 and 5 count, while 60 does not. Together that is
  // 1,230 + 7 + 800 + 2,000 = 4,037 points.
  const MissionStats stats{.heroes = {{.damageDealtPerLoop = {1'000, 100, 10, 1e9f}}},
                           .companions = {{.damageDealtPerLoop = {7, -500}}},
                           .bossFightStats = BossFightStats{2, {30, 5, 60}}};
  send(MissionFinishedRequest{.body = {.missionStats = stats}});
  EXPECT_EQ(ownScore().score, (1'000 + 2 * 100 + 3 * 10) + 7 + (20 * 30 + 40 * 5) + 2'000);
}

TEST_F(BackendEventsTest, LeaguesDivideTheRanksAndTheThresholdPromotes) {
  give("Leaderboard_Storm", 1, "leaderboard");
  int players = 0;
  // The leagues follow each other without a gap: each begins at the rank after the last one of the
  // league before, which is why the sizes are summed up along the way.
  for (const int league : {0, 1, 2}) {
    const LeaderboardScores page = scores({.limit = 100, .startRank = 1, .leagueIndex = league});
    EXPECT_EQ(std::ssize(page.scores), page.leagueSize);
    EXPECT_EQ(page.scores[0].rank, players + 1);
    EXPECT_EQ(page.scores.back().leagueRank, page.leagueSize);
    players += page.leagueSize;
  }
  EXPECT_EQ(players, 50);
  // Without a league the page starts at rank 4 and holds the ranks 4, 5 and 6, so the entry at
  // index 2 is the sixth.
  EXPECT_EQ(scores({.limit = 3, .startRank = 4}).scores[2].leagueRank, 6);

  // The player already has 1 point, so threshold - 2 more leave him one short of the threshold.
  // The next single point reaches it and lifts him from league 2 to league 1.
  give("Leaderboard_Storm", scores({}).nextLeagueThreshold - 2, "leaderboard");
  EXPECT_EQ(ownScore().leagueIndex, 2);
  give("Leaderboard_Storm", 1, "leaderboard");
  EXPECT_EQ(ownScore().leagueIndex, 1);
  wait(4 * day);
  EXPECT_EQ(ownScore().leagueIndex, 2);  // The rivals play on.
}

TEST_F(BackendEventsTest, AnOccurrenceIsSettledOnceAndTheNextBeginsAnew) {
  win("Mission_Storm_01");
  // So many points secure a place that brings the badge when the occurrence is settled.
  give("Leaderboard_Storm", 1'000'000, "leaderboard");
  give("StormToken", 120);
  const PurchaseStoreOfferRequest purchase{.path = {"Offer_Storm_Raptor"},
                                           .body = Models::PurchasePost{1, "StormToken"}};
  for (int count = 0; count < 3; ++count) send(purchase);

  wait(14 * day);
  const auto rewards = send(ClaimAllMessagesRewardsRequest()).rewards;
  EXPECT_EQ(sumOf(rewards, "Badge_Storm"), 1);
  EXPECT_EQ(sumOf(rewards, "StormToken"), 20);  // of the achievement that was not claimed
  EXPECT_FALSE(record().scores.contains("Leaderboard_Storm"));
  EXPECT_EQ(record().achievements.at("Achievement_Storm").progress, 0);
  // Three purchases were made in the first storm; that this one goes through shows that they don't
  // count against the second.
  EXPECT_EQ(refusalOf(purchase), "not refused");
  const auto histories = win("Mission_Storm_01").updatedData.missionHistories[0].data.missionHistories;
  // The history of an event's mission is kept under the start of its occurrence, here the second.
  // One repetition there means that the win of the first storm was not carried over.
  const auto start = EventDates::Of(content().Events.at("Event_Storm"), 1).StartDate;
  EXPECT_EQ(histories.at(std::to_string(start)).repetitionCount, 1);

  wait(14 * day);
  // The second storm ended with a single win. A badge here would mean that the first storm's
  // points were rewarded again.
  EXPECT_EQ(sumOf(send(ClaimAllMessagesRewardsRequest()).rewards, "Badge_Storm"), 0);
}

TEST_F(BackendEventsTest, AClockThatWasSlowForAWhileCostsNothing) {
  const std::int64_t start = EventDates::At(content().Events.at("Event_Storm"), now()).StartDate;
  // Puts the clock one day after the start of the running storm. Nine days back from there is
  // eight days before that start, and nine days forward returns to the same moment.
  wait(start + day - now());
  win("Mission_Storm_01");
  const auto progress = [this] { return record().achievements.at("Achievement_Storm").progress; };
  ASSERT_GT(progress(), 0);
  for (const std::int64_t away : {-9 * day, 9 * day}) {
    wait(away);
    send(GetEventDataRequest{.path = {"Event_Storm"}});
    EXPECT_GT(progress(), 0);
  }
  EXPECT_FALSE(record().events.at("Event_Storm").isSettled);
}

TEST_F(BackendEventsTest, AClockThatWasFastForAWhileCostsNoPrize) {
  const TessarinEvent& storm = content().Events.at("Event_Storm");
  const std::int64_t firstLaunch = now();
  // It showed this storm's shop, and of the next one the announcement, the storm and the shop, and the storm after that.
  for (const std::int64_t away : {7 * day, 8 * day, 16 * day, 21 * day, 28 * day}) {
    for (const int occurrence : {0, 1}) {
      // Each round starts from the first launch with a new player, so that nothing seen in an
      // earlier round can influence it.
      wait(firstLaunch - now());
      logInAnew();
      markAsWon({"Mission_Harbour_01"});
      send(FullDataRequest());
      wait(away);
      for (int count = 0; count < 2; ++count) send(FullDataRequest());
      const EventDates dates = EventDates::Of(storm, occurrence);
      // The clock may already be past this time, for example after 28 days ahead; the span is then
      // negative and sets it back.
      wait(dates.StartDate + 2 * day - now());
      win("Mission_Storm_01");
      wait(dates.EndDate + hour - now());
      send(FullDataRequest());
      EXPECT_TRUE(expiryOf("inbox_leaderboard_title")) << away / day << " days, storm " << occurrence;
    }
  }
}

TEST_F(BackendEventsTest, LettersGoWithTheEventAndItsShop) {
  const EventDates dates = EventDates::Of(content().Events.at("Event_Storm"));
  send(FullDataRequest());
  EXPECT_EQ(expiryOf("event_storm_start_title"), dates.EndDate);
  wait(dates.EndDate + hour - now());
  send(FullDataRequest());
  EXPECT_FALSE(expiryOf("event_storm_start_title"));
  EXPECT_EQ(expiryOf("event_storm_end_title"), dates.ExpirationDate);

  // About 47 hours before the end the new player wins a fight. The next request comes only after
  // the shop has closed, so the backend has to skip the letter about the end but still deliver the
  // one about the ranking.
  wait(-2 * day);
  logInAnew();
  markAsWon({"Mission_Harbour_01"});
  win("Mission_Storm_01");
  wait(dates.ExpirationDate + day - now());
  send(FullDataRequest());
  EXPECT_FALSE(expiryOf("event_storm_end_title")) << "its button would lead nowhere";
  EXPECT_TRUE(expiryOf("inbox_leaderboard_title"));
}

TEST_F(BackendEventsTest, AFightThatWasBegunBeforeTheEndCountsAndTheFinalPlaceWaitsForIt) {
  win("Mission_Storm_01");
  const std::int64_t end = EventDates::Of(content().Events.at("Event_Storm")).EndDate;
  const auto letters = [this] {
    std::string titles;
    for (const auto& [key, letter] : record().messages) titles += letter.message.title.view();
    return titles;
  };
  // The fight begins 10 seconds before the end and is reported 290 seconds after it. Until the
  // report arrives the event stays open for this player, so no letter may name his place yet.
  wait(end - now() - 10);
  start("Mission_Storm_01");
  wait(300);
  EXPECT_EQ(letters().find("inbox_leaderboard_title"), std::string::npos);
  const std::int32_t before = record().scores.at("Leaderboard_Storm");
  send(MissionFinishedRequest{
      .body = {.missionStats = MissionStats{.bossFightStats = BossFightStats{1, {10}}}}});
  EXPECT_GT(record().scores.at("Leaderboard_Storm"), before);
  EXPECT_EQ(record().achievements.at("Achievement_Storm").progress, 2);
  EXPECT_NE(letters().find("inbox_leaderboard_title"), std::string::npos);
}

TEST_F(BackendEventsTest, AFightThatIsNeverReportedDoesNotHoldBackTheFinalPlace) {
  win("Mission_Storm_01");
  wait(EventDates::Of(content().Events.at("Event_Storm")).EndDate - now() - 10);
  start("Mission_Storm_01");
  // An hour is too long for a fight to hold the event open. It is settled at the next request, and
  // the late report is accepted without changing the score.
  wait(hour);
  EXPECT_EQ(refusalOf(ClaimAchievementRequest{.body = {"Achievement_Storm"}}), "eventIsOver");
  send(FullDataRequest());
  EXPECT_TRUE(record().events.at("Event_Storm").isSettled);
  const std::int32_t score = record().scores.at("Leaderboard_Storm");
  send(MissionFinishedRequest{});
  EXPECT_EQ(record().scores.at("Leaderboard_Storm"), score);
}

TEST_F(BackendEventsTest, TheFinalPlaceIsThatOfTheRanking) {
  win("Mission_Storm_01");
  wait(6 * day);
  const LeaderboardScore own = ownScore();
  // If both ranks were the same, the comparison with the letter could not tell which of them it
  // names.
  EXPECT_NE(own.rank, own.leagueRank);
  for (const auto& [key, letter] : record().messages) {
    if (letter.message.title != "inbox_leaderboard_title") continue;
    const List<Json>& place = letter.gameSpecificData->localizationParameters;
    EXPECT_EQ(place[0], Json(own.leagueRank));
    // The index counts from 0 and the name of the league from 1, so index 2 becomes LeagueName_3.
    EXPECT_EQ(place[1], Json(format("Leaderboard_BossEvent_LeagueName_{0}_name", own.leagueIndex + 1)));
    return;
  }
  ADD_FAILURE() << "there is no letter";
}

TEST_F(BackendEventsTest, MinutesAfterTheStartNobodyHasWonMoreThanOneFight) {
  const auto start = EventDates::Of(content().Events.at("Event_Storm"), 1).StartDate;
  // The scores of the rivals grow with the time since the start. After 180 seconds even the best
  // of the top league has to stay below 20,000.
  wait(start - now() + 180);
  EXPECT_LT(scores({.limit = 1, .startRank = 1, .leagueIndex = 0}).scores[0].score, 20'000);
}

TEST_F(BackendEventsTest, AGeneratedMissionComesAndGoesWithItsEvent) {
  send(FullDataRequest());
  wait(7 * day);
  EXPECT_EQ(refusalOf(startOf("Mission_Storm_01")), "requirementsNotMet");
  for (int count = 0; count < 3; ++count) win("Mission_Tide_01");
  EXPECT_EQ(refusalOf(startOf("Mission_Tide_01")), "maxRepetitionsReached");
  // No enemies are reported here, so each of the three victories brings its plain 10,000.
  EXPECT_EQ(record().scores.at("Leaderboard_Tide"), 30'000);
  wait(7 * day);
  EXPECT_EQ(send(GetEventDataRequest{.path = {"Event_Tide"}}).deletedData.generatedMissions[0].objectId,
            "Mission_Tide_01");
}

TEST_F(BackendEventsTest, AMissionOfSpringTideBringsPointsForItsVictoryAndForEachEnemy) {
  send(FullDataRequest());
  wait(7 * day);
  start("Mission_Tide_01");
  const MissionStats stats{.defeats = {{.characterId = "Mob_Guard"}, {.characterId = "Mob_Drone"}}};
  send(MissionFinishedRequest{.body = {.missionStats = stats}});
  // The ranking and the description of the event name these numbers.
  EXPECT_EQ(record().scores.at("Leaderboard_Tide"), 10'000 + 2 * 100);
}

TEST_F(BackendEventsTest, AnEventWaitsForItsTriggerAndItsRequirements) {
  win("Mission_Storm_01");
  give("Sanctuary", 2, "level");
  EXPECT_FALSE(isHuntOpen());
  markAsWon({"Mission_Harbour_04"});
  // Mission_Harbour_05 refuses a hero whose level is too low, so the level is written straight
  // into the record before the mission is really played.
  server->withPlayer(userId, [](Player& player) { player.record.characters.at("Hero_Mara").data.level = 5; });
  win("Mission_Harbour_05");
  EXPECT_TRUE(isHuntOpen());
  wait(7 * day);
  EXPECT_FALSE(isHuntOpen());
}

}  // namespace
}  // namespace backend::game
