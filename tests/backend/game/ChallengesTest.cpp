/*
 * Plays missions and moves the time to see how achievements, daily objectives, leaderboards, inbox
 * messages and reward calendars progress and pay. Requests go through the fixture's send, or
 * through refusalOf where a refusal is expected, and the outcome is read from the answer or from
 * the player's stored record. Most rewards pass through two steps, completed and then claimed, so
 * the order of missions, waits and claims matters in each test. Some tests change the record
 * directly, to reach a state that would take many missions.
 */
#include "Data/Requests/Challenges.h"
#include "Data/Requests/Inbox.h"
#include "Data/Requests/WelcomeBack.h"
#include "Data/Rules/DailyObjectiveRules.h"
#include "support/BackendPlayerTest.h"

namespace backend::game {
namespace {

class BackendChallengesTest : public BackendPlayerTest {
 protected:
  // Always loses the mission: Mara defeats the given number of guards and is then defeated by one
  // herself.
  void defeat(int guards) {
    start("Mission_Harbour_01");
    MissionStats stats;
    for (int i = 0; i < guards; ++i) stats.defeats.push_back({"Mob_Guard", "Hero_Mara"});
    stats.defeats.push_back({"Hero_Mara", "Mob_Guard"});
    send(MissionFinishedRequest{.body = {.isPlayerAlive = false, .missionStats = stats}});
  }
  // An empty text means that the objective isn't among the current ones, which the test of the
  // refresh uses to count those exchanged.
  Text statusOf(const Text& objectiveId) {
    const auto objectives = record().dailyObjectives.objectives;
    const auto* found = std::ranges::find(objectives, objectiveId, &DailyObjectiveData::id);
    return found == objectives.end() ? Text() : found->status;
  }
  // Throws when no message has the title, so a test can also check that one wasn't sent.
  InboxMessageData messageOf(const Text& title) {
    for (const auto& message : send(GetAllMessagesRequest()).updatedData.messages)
      if (message.message.title == title) return message;
    throw NotFoundError("there is no message " + title);
  }
  static ClaimWelcomeBackDayRequest dayOf(const char* calendarId) { return {.body = {calendarId}}; }
};

TEST_F(BackendChallengesTest, AnAchievementsTiersAreClaimedOneAfterTheOther) {
  const ClaimAchievementRequest claim{.body = {"Achievement_Creatures"}};
  EXPECT_EQ(refusalOf(claim), "nothingToClaim");
  for (const char* creature : {"Dino_Ankylosaur", "Dino_Dimetrodon", "Dino_Pterosaur", "Hero_Teo"})
    give(creature, 1, "character");
  EXPECT_EQ(record().achievements.at("Achievement_Creatures").progress, 4);
  // One claim pays one tier: DinoXP comes first, and the HC of the next tier waits for another
  // claim.
  EXPECT_EQ(send(claim).rewards[0].id, "DinoXP");
  EXPECT_EQ(send(ClaimAllAchivementsRequest()).rewards[0].id, "HC");
  EXPECT_EQ(refusalOf(claim), "nothingToClaim");
}

TEST_F(BackendChallengesTest, OneThatLoopsPaysForEachLoop) {
  defeat(250);
  const AchievementStateData state = record().achievements.at("Achievement_Defeats");
  // A loop takes 100 defeats, so 250 make two loops and 50 towards the third. Mara's own defeat
  // isn't counted, or the progress would be 51.
  EXPECT_EQ(state.loopCurrent, 2);
  EXPECT_EQ(state.progress, 50);
  const ClaimAchievementRequest claim{.body = {"Achievement_Defeats"}};
  // Both loops are paid in a single claim, 5 HC each.
  EXPECT_EQ(sumOf(send(claim).rewards, "HC"), 10);
  EXPECT_EQ(refusalOf(claim), "nothingToClaim");
}

TEST_F(BackendChallengesTest, ClaimingADailyObjectiveMovesTheTracker) {
  const ClaimDailyObjectiveRequest claim{.body = {"Daily_Win"}};
  // A lost mission doesn't complete the objective to win.
  defeat(1);
  EXPECT_EQ(refusalOf(claim), "nothingToClaim");
  win("Mission_Harbour_01");
  // The win completes Daily_Win, but the tracker counts claimed objectives and so hasn't moved
  // yet.
  EXPECT_EQ(statusOf("Daily_Tracker_1"), "pending");
  EXPECT_EQ(sumOf(send(claim).rewards, "HC"), 5);
  EXPECT_EQ(refusalOf(claim), "nothingToClaim");
  EXPECT_EQ(statusOf("Daily_Tracker_1"), "completed");
  EXPECT_EQ(sumOf(send(ClaimAllDailyObjectivesRequest()).rewards, "SC"), 100);
  EXPECT_EQ(statusOf("Daily_Tracker_2"), "pending");
}

TEST_F(BackendChallengesTest, ABossWhoIsFoughtForPointsCountsAsWonOnlyAfterARound) {
  markAsWon({"Mission_Harbour_01"});
  std::int32_t scoreBefore = 0;
  for (const int rounds : {0, 1}) {
    start("Mission_Storm_01");
    const MissionStats stats{.bossFightStats = BossFightStats{rounds, {30}}};
    send(MissionFinishedRequest{.body = {.missionStats = stats}});
    EXPECT_EQ(statusOf("Daily_Win"), rounds > 0 ? "completed" : "pending");
    const std::int32_t score = record().scores.at("Leaderboard_Storm");
    // Scores add up over missions, so the exchange keeps the new total and hands back the old one:
    // the first mission brings 2000 and the second 2600, as a finished round is worth 600 more.
    EXPECT_EQ(score - std::exchange(scoreBefore, score), rounds > 0 ? 2'600 : 2'000) << "he has taken part";
  }
}

TEST_F(BackendChallengesTest, WhoLosesToABossHasTakenPartAllTheSame) {
  markAsWon({"Mission_Harbour_01", "Mission_Harbour_02", "Mission_Harbour_03", "Mission_Harbour_04"});
  server->withPlayer(userId, [](Player& player) { player.record.characters.at("Hero_Mara").data.level = 4; });
  give("Stamina", 100);
  // Puts the leaderboard into the record, as pointsOf reads the score with at() before the first
  // mission.
  give("Leaderboard_Storm", 1, "leaderboard");
  const auto pointsOf = [this](const char* mission, bool isAbandoned, std::optional<BossFightStats> fight) {
    const std::int32_t before = record().scores.at("Leaderboard_Storm");
    start(mission);
    const MissionStats stats{.heroes = {{.damageDealtPerLoop = {219}}}, .bossFightStats = std::move(fight)};
    send(MissionFinishedRequest{
        .body = {.isPlayerAlive = false, .isMissionAbandoned = isAbandoned, .missionStats = stats}});
    return record().scores.at("Leaderboard_Storm") - before;
  };
  const BossFightStats lost{0, {0}};
  for (const char* mission : {"Mission_Harbour_05", "Mission_Storm_01"}) {
    // The 2000 for taking part and the 219 of damage dealt.
    EXPECT_EQ(pointsOf(mission, /*isAbandoned=*/false, lost), 2'219) << mission;
    EXPECT_EQ(pointsOf(mission, /*isAbandoned=*/true, lost), 0) << mission;
    // Without boss fight stats the damage counts for nothing.
    EXPECT_EQ(pointsOf(mission, /*isAbandoned=*/false, std::nullopt), 0) << mission << " without a fight";
  }
  EXPECT_EQ(statusOf("Daily_Win"), "pending");
  EXPECT_EQ(record().achievements.at("Achievement_Victories").progress, 0);
}

TEST_F(BackendChallengesTest, ARefreshExchangesWhatIsNotBegun) {
  win("Mission_Harbour_01");
  Text begun;
  server->withPlayer(userId, [&](Player& player) {
    auto& objectives = player.record.dailyObjectives.objectives;
    // Takes an objective that a refresh would exchange and changes its completion, so that it
    // counts as begun and must stay.
    begun = DailyObjectiveRules::FindExchangeable(player.definitions, objectives, player)[0];
    std::ranges::find(objectives, begun, &DailyObjectiveData::id)->completion.goal = 1;
  });
  const auto before = record().dailyObjectives.objectives;
  const auto answer = send(RefreshDailyObjectivesRequest());
  const DailyObjectivesData after = answer.updatedData.dailyObjectives.value();
  // The first refresh costs nothing and is counted as an instant one.
  EXPECT_TRUE(answer.costs.empty());
  EXPECT_EQ(after.numOfInstantRefreshes, 1);
  EXPECT_EQ(after.objectives.size(), before.size());
  EXPECT_EQ(statusOf("Daily_Win"), "completed");
  EXPECT_EQ(statusOf(begun), "pending");
  // Ids that can't be found any more were exchanged: the completed Daily_Win and the begun
  // objective stay, two others go.
  EXPECT_EQ(std::ranges::count_if(before, [&](auto& old) { return !statusOf(old.id); }), 2)
      << "all that the player hasn't begun yet";
}

// Who has everything at its highest level could never do these two.
TEST_F(BackendChallengesTest, AfterTheStoryNobodyIsAskedForLevelsOrGear) {
  const auto isOffered = [this](const char* objectiveId) {
    List<Text> offered;
    server->withPlayer(userId, [&](const Player& player) {
      offered = DailyObjectiveRules::FindOthers(player.definitions, "Chores", {}, player);
    });
    return contains(offered, objectiveId);
  };
  // The order matters, as the mission won in the second round can't be undone.
  for (const bool isOver : {false, true}) {
    if (isOver) markAsWon({"Mission_Marsh_Hard_05"});
    wait(24 * hour);
    EXPECT_EQ(isOffered("Daily_LevelUp"), !isOver);
    EXPECT_EQ(isOffered("Daily_Gear"), !isOver);
    EXPECT_TRUE(isOffered("Daily_Defeat"));
  }
}

TEST_F(BackendChallengesTest, OneClaimOfAllAlsoTakesWhatItCompletes) {
  win("Mission_Harbour_01");
  // Claiming Daily_Win completes the tracker's first step while the request is still at work, and
  // the same request claims that step, too.
  const auto rewards = send(ClaimAllDailyObjectivesRequest()).rewards;
  EXPECT_EQ(sumOf(rewards, "HC"), 5);
  EXPECT_EQ(sumOf(rewards, "SC"), 100) << "the tracker's first step";
  EXPECT_EQ(statusOf("Daily_Tracker_1"), "claimed");
}

TEST_F(BackendChallengesTest, TheDailyObjectivesLastADayIn2039Too) {
  wait(std::int64_t{13} * 365 * day);
  const auto drawn = [this] {
    return send(GetAllDailyObjectivesRequest()).updatedData.dailyObjectives->endsAt;
  };
  const auto end = drawn();
  // 2 to the power of 31 seconds is reached in January 2038, so the end no longer fits a signed
  // 32-bit number.
  EXPECT_GT(end, std::int64_t{1} << 31);
  win("Mission_Harbour_01");
  EXPECT_EQ(statusOf("Daily_Win"), "completed");
  // The same end as before shows that no new objectives were drawn in between, which would have
  // lost the win.
  EXPECT_EQ(drawn(), end);
}

TEST_F(BackendChallengesTest, YesterdaysRewardsWaitInTheInboxAndAreClaimedOnce) {
  win("Mission_Harbour_01");
  // Twelve hours lead into the next day: Daily_Win is pending again in a new set, and the
  // unclaimed reward has moved to a message.
  wait(12 * hour);
  EXPECT_EQ(statusOf("Daily_Win"), "pending");
  const List<MessageOriginIdentifier> letter{{messageOf("inbox_daily_title").received, userId}};
  // Naming a message twice refuses the whole request and takes nothing, since the claim below
  // still pays.
  EXPECT_EQ(refusalOf(ClaimMessagesRewardsRequest{.body = {{letter[0], letter[0]}}}), "nothingToClaim");
  EXPECT_EQ(refusalOf(UpdateMessageFlagsRequest{.body = {letter, "SHINY"}}), "invalidInput");
  EXPECT_EQ(send(UpdateMessageFlagsRequest{.body = {letter, "READ"}}).updatedData.messages[0].flag,
            InboxMessageData::StatusFlag::Read);

  const auto claimed = send(ClaimMessagesRewardsRequest{.body = {letter}});
  EXPECT_EQ(sumOf(claimed.rewards, "HC"), 5);
  EXPECT_TRUE(claimed.updatedData.messages[0].message.claimable->IsClaimed());
  // The claimed letter isn't paid again; these 10 HC come from other messages.
  EXPECT_EQ(sumOf(send(ClaimAllMessagesRewardsRequest()).rewards, "HC"), 10) << "every new player gets these";
  EXPECT_TRUE(send(ClaimAllMessagesRewardsRequest()).rewards.empty());
  EXPECT_EQ(send(DeleteMessagesRequest{.body = {letter}}).deletedData.messages[0].received,
            letter[0].received);
}

TEST_F(BackendChallengesTest, MessagesExpire) {
  const auto received = messageOf("event_storm_start_title").received;
  wait(31 * day);
  const auto deleted = send(GetAllMessagesRequest()).deletedData.messages;
  // The message is reported as deleted by the same request that would have listed it.
  EXPECT_EQ(std::ranges::count(deleted, received, &InboxMessageData::received), 1);
}

TEST_F(BackendChallengesTest, ALoopingCalendarGivesOneDayAtATimeAndBeginsAnew) {
  for (int claims = 0; claims < 7; ++claims) {
    EXPECT_FALSE(send(dayOf("Calendar_Harbour")).rewards.empty());
    EXPECT_EQ(refusalOf(dayOf("Calendar_Harbour")), "nothingToClaim");
    // Three days pass between claims, yet each claim gives just the next day, so a pause costs the
    // player nothing here.
    wait(3 * day);
  }
  // After seven claims the eighth starts the calendar over, and the list of claimed days holds
  // only the new one.
  EXPECT_EQ(sumOf(send(dayOf("Calendar_Harbour")).rewards, "SC"), 250);
  EXPECT_EQ(record().calendars.at("Calendar_Harbour").data.claimedDays.size(), 1);
}

TEST_F(BackendChallengesTest, WhoGetsACalendarTwiceKeepsWhatWasLeftInTheFirst) {
  give("Calendar_Explorer", 1, "calendar");
  send(dayOf("Calendar_Explorer"));
  wait(day);
  give("Calendar_Explorer", 1, "calendar");
  // One day was claimed, and the six rewards left from the first calendar arrive as a message.
  EXPECT_EQ(messageOf("inbox_calendarReplaced_title").message.claimable->data.size(), 6);
  EXPECT_THROW(messageOf("inbox_calendar_title"), NotFoundError) << "he has missed nothing";
  EXPECT_FALSE(send(dayOf("Calendar_Explorer")).rewards.empty());
  // The second calendar starts without the day claimed in the first.
  EXPECT_EQ(record().calendars.at("Calendar_Explorer").data.claimedDays.size(), 1);
}

TEST_F(BackendChallengesTest, OtherCalendarsEnd) {
  // A calendar that the player was never given is locked, which differs from one with nothing left
  // for today.
  EXPECT_EQ(refusalOf(dayOf("Calendar_Explorer")), "calendarLocked");
  give("Calendar_Explorer", 1, "calendar");
  send(dayOf("Calendar_Explorer"));
  wait(7 * day);
  EXPECT_EQ(send(VerifyExpiredCalendarsRequest()).deletedData.welcomeBacks[0].objectId, "Calendar_Explorer");
  // Unlike the looping calendar, this one ends after seven days, and its six unclaimed rewards are
  // sent to the inbox.
  EXPECT_EQ(messageOf("inbox_calendar_title").message.claimable->data.size(), 6);
  EXPECT_EQ(refusalOf(dayOf("Calendar_Arrival")), "nothingToClaim");
}

}  // namespace
}  // namespace backend::game
