/*
 * Follows a mission from its start to its report and checks the balances, the history and the
 * refusals. Starting takes the stamina and draws the rewards and the pick-ups; the report then
 * names what was collected by the ids from that draw, and the backend credits only what it finds
 * there. One run is open at a time, and a new start, a report or a skip ends it. Some tests
 * publish changed content or shift the clock to reach rules that the usual missions don't show.
 */
#include "support/BackendPlayerTest.h"

namespace backend::game {
namespace {

class BackendMissionsTest : public BackendPlayerTest {
 protected:
  // A path into the published content, with positions in lists counted from 0. The tests append
  // the field they want to change, and they rely on Mission_Harbour_01 standing at this place.
  static constexpr const char* firstMission = "/ChapterGroups/Group_Harbour/chapters/0/missions/0";

  // Missions outside of events keep their history under "0". at() throws for a mission that has no
  // history yet, so a test has to start it before asking.
  MissionHistory historyOf(const Text& missionId) {
    return record().histories.at(missionId).data.missionHistories.at("0");
  }
  // The id belongs to one drawn reward of this run, so it has to come from the MissionInfo of the
  // run that is reported.
  static Text idOfPickUp(const MissionInfo& run, std::size_t object) {
    return run.interactiveObjects[object].possibleRewards[0].itemSpecificData.rewardUniqueId;
  }
};

TEST_F(BackendMissionsTest, AVictoryBringsWhatWasDrawnAtTheStartAndWhatWasPickedUp) {
  // Read before the start, because the start itself already takes 5 stamina, while the rewards
  // only arrive with the report.
  const auto coins = balance("SC"), stamina = balance("Stamina"), meat = balance("DinoXP");
  const MissionInfo run = start("Mission_Harbour_01", {"Hero_Mara", "", "Dino_Raptor"});
  EXPECT_EQ(balance("Stamina"), stamina - 5);
  EXPECT_NE(historyOf("Mission_Harbour_01").difficultyHistories[0].levelGenerationSeed, 0);

  const Text pickUp = idOfPickUp(run, 0);
  // The pick-up is named twice but credited once, and the forged and the empty id bring nothing.
  const auto answer = send(MissionFinishedRequest{
      .body = {.dialogIds = {"Dialog_Landing"}, .collectedRewardIds = {pickUp, pickUp, "forged", ""}}});
  EXPECT_EQ(balance("SC"),
            coins + sumOf(run.missionRewards, "SC") + run.interactiveObjects[0].possibleRewards[0].amount);
  EXPECT_EQ(balance("DinoXP"), meat + sumOf(run.missionRewards, "DinoXP"));
  const MissionHistory history = answer.updatedData.missionHistories[0].data.missionHistories.at("0");
  EXPECT_TRUE(history.difficultyHistories[0].difficultyCompleted);
  EXPECT_EQ(history.seenDialogs, List<Text>{"Dialog_Landing"});
  EXPECT_EQ(refusalOf(MissionFinishedRequest()), "noMissionStarted");
}

TEST_F(BackendMissionsTest, ADefeatBringsItsConsolationWithWhatWasPickedUpAndGivingUpNothing) {
  markAsWon({"Mission_Harbour_01"});
  for (const bool isAbandoned : {false, true}) {
    const MissionInfo run = start("Mission_Harbour_02");
    const auto answer = send(MissionFinishedRequest{.body = {.isPlayerAlive = false,
                                                             .isMissionAbandoned = isAbandoned,
                                                             .collectedRewardIds = {idOfPickUp(run, 0)}}});
    const int pickedUp = run.interactiveObjects[0].possibleRewards[0].amount;
    // A lost fight pays 25 coins and the pick-up. Giving up pays neither, although the same kind
    // of pick-up is reported.
    EXPECT_EQ(sumOf(answer.rewards, "SC"), isAbandoned ? 0 : 25 + pickedUp);
    EXPECT_FALSE(historyOf("Mission_Harbour_02").difficultyHistories[0].difficultyCompleted);
  }
}

TEST_F(BackendMissionsTest, HoldingOutToTheSecondWavePaysLikeAVictoryButIsNone) {
  markAsWon({"Mission_Harbour_05", "Mission_Marsh_02"});
  for (const int wave : {1, 2}) {
    const MissionInfo run = start("Mission_Marsh_03");
    const auto answer = send(MissionFinishedRequest{.body = {.isPlayerAlive = false, .reachedWave = wave}});
    // Falling in wave 1 pays the rewards of a failure, reaching wave 2 those of a victory. The
    // mission stays uncompleted in both cases.
    EXPECT_EQ(sumOf(answer.rewards, "SC"),
              sumOf(wave == 1 ? run.missionFailedRewards : run.missionRewards, "SC"));
    EXPECT_FALSE(historyOf("Mission_Marsh_03").difficultyHistories[0].difficultyCompleted);
  }
}

TEST_F(BackendMissionsTest, AReportCountsForItsOwnRun) {
  const MissionInfo run = start("Mission_Harbour_01");
  // The second start replaces the first run. A report with the id of the first is refused without
  // closing the second, which can still be reported afterwards.
  const MissionInfo ofAnotherDevice = start("Mission_Harbour_01");
  EXPECT_EQ(refusalOf(MissionFinishedRequest{.body = {.missionUniqueId = run.missionUniqueId}}),
            "noMissionStarted");
  send(MissionFinishedRequest{.body = {.missionUniqueId = ofAnotherDevice.missionUniqueId}});
}

TEST_F(BackendMissionsTest, RefusesWhatCannotBePlayed) {
  give("Dino_Ankylosaur", 1, "character");
  EXPECT_EQ(refusalOf(startOf("Mission_Harbour_02")), "requirementsNotMet");
  markAsWon({"Mission_Harbour_01", "Mission_Harbour_04"});
  // Each row is a start with its expected answer. The squads fail for being empty, for having five
  // places, for lacking a hero in front and for naming a creature twice. refusalOf really sends
  // the request, so the last row leaves an open run behind.
  const struct {
    const char* mission;
    List<Text> squad;
    const char* code;
  } cases[] = {
      {"Mission_Harbour_05", {"Hero_Mara"}, "requirementsNotMet"},  // The hero's level is too low.
      {"Mission_Marsh_01", {"Hero_Mara"}, "requirementsNotMet"},    // The chapter is locked.
      {"Mission_Tide_01", {"Hero_Mara"}, "requirementsNotMet"},     // Its event runs next week.
      {"Mission_Harbour_01", {}, "invalidInput"},
      {"Mission_Harbour_01", {"Hero_Mara", "", "", "", "Dino_Raptor"}, "invalidInput"},
      {"Mission_Harbour_01", {"Dino_Raptor"}, "invalidSquad"},
      {"Mission_Harbour_01", {"Hero_Mara", "Dino_Raptor", "Dino_Raptor"}, "invalidSquad"},
      {"Mission_Harbour_02", {"Hero_Mara", "Dino_Raptor", "Dino_Ankylosaur"}, "not refused"},
  };
  for (const auto& [mission, squad, code] : cases)
    EXPECT_EQ(refusalOf(startOf(mission, squad)), code) << mission;

  StartMissionRequest request = startOf("Mission_Harbour_01");
  request.body.shouldUseFreeAttempt = true;
  EXPECT_EQ(refusalOf(request), "noFreeAttempt");
  // The mission is not in this chapter. The free attempt is still asked for, so "notFound" also
  // shows that the chapter is checked before the attempt.
  request.body.chapterId = "Chapter_Marsh_Easy";
  EXPECT_EQ(refusalOf(request), "notFound");
  while (balance("Stamina") >= 5) start("Mission_Harbour_01");
  // The loop has started runs until less than 5 stamina is left, which is what one more start
  // would cost.
  EXPECT_EQ(refusalOf(startOf("Mission_Harbour_01")), "insufficientFunds");
}

TEST_F(BackendMissionsTest, AMissionMayWantCreaturesAgainstItsFaction) {
  give("Dino_Ankylosaur", 1, "character");
  publish("gameContent", firstMission + std::string("/requiredDinoFactionSynergy"), "UseTags");
  EXPECT_EQ(refusalOf(startOf("Mission_Harbour_01", {"Hero_Mara", "Dino_Ankylosaur"})), "invalidSquad");
  EXPECT_EQ(refusalOf(startOf("Mission_Harbour_01", {"Hero_Mara", "Dino_Raptor"})), "not refused");
}

TEST_F(BackendMissionsTest, OnlyTheFirstVictoryHasItsPrizeAndThenTheMissionCanBeSkipped) {
  markAsWon({"Mission_Harbour_01"});
  const SkipMissionRequest skip{
      .body = {"Chapter_Harbour_Easy", "Mission_Harbour_02", "Mission_Harbour_02_Easy"}};
  EXPECT_EQ(refusalOf(skip), "requirementsNotMet");
  // The first victory brings at least 40 of this DNA. The skip below has to stay under 40, which
  // shows that the prize is not paid twice.
  EXPECT_GE(sumOf(win("Mission_Harbour_02").rewards, "DNA_Ankylosaur"), 40);
  // This run is left open on purpose: the skip has to close it, so that no report can follow.
  start("Mission_Harbour_02");
  const auto skipped = send(skip);
  EXPECT_EQ(refusalOf(MissionFinishedRequest()), "noMissionStarted");
  EXPECT_LT(sumOf(skipped.rewards, "DNA_Ankylosaur"), 40);
  EXPECT_GT(sumOf(skipped.rewards, "HandlerXP"), 0);
  EXPECT_EQ(skipped.costs[0].amount, 5);
  // The victory and the skip count, the run that was only started does not.
  EXPECT_EQ(historyOf("Mission_Harbour_02").repetitionCount, 2);
}

TEST_F(BackendMissionsTest, ACrateInTheRoomCountsByItsContents) {
  markAsWon({"Mission_Harbour_05"});
  const MissionInfo run = start("Mission_Marsh_01");
  // The crate is an object like a pick-up, but its contents are listed apart in crateRewards and
  // point back to it with groupUniqueId.
  const Text crate = idOfPickUp(run, 3);
  ASSERT_EQ(run.crateRewards.size(), 2);
  for (const Reward& content : run.crateRewards) EXPECT_EQ(content.itemSpecificData.groupUniqueId, crate);
  const Reward first = run.crateRewards[0];
  const auto answer = send(
      MissionFinishedRequest{.body = {.collectedRewardIds = {crate, first.itemSpecificData.rewardUniqueId}}});
  // Only the first of the two contents was reported, so just its amount is added to the rewards of
  // the mission.
  EXPECT_EQ(sumOf(answer.rewards, first.id), sumOf(run.missionRewards, first.id) + first.amount);
}

TEST_F(BackendMissionsTest, TheDailyMissionIsWonOnceADayAndGrowsWithThePlayer) {
  const auto generated = [&] { return send(GetDailyMissionRequest()).updatedData.generatedMissions[0].data; };
  const GeneratedMissionServerData today = generated();
  markAsWon({"Mission_Marsh_02"});
  // The mission was drawn for the whole day, so progress made meanwhile changes its strength only
  // from the next day on.
  EXPECT_EQ(generated().difficulty.enemyPower, today.difficulty.enemyPower);
  EXPECT_EQ(sumOf(start("Mission_Daily").missionRewards, "SC"), sumOf(today.difficulty.rewards, "SC"));
  send(MissionFinishedRequest());
  EXPECT_EQ(refusalOf(startOf("Mission_Daily")), "maxRepetitionsReached");

  wait(day);
  EXPECT_EQ(generated().difficulty.enemyPower,
            content().TryGetMissionFromId("Mission_Marsh_02")->difficulties[0].enemyPower);
  win("Mission_Daily");
  // The count starts again each day; with yesterday's victory it would be 2.
  EXPECT_EQ(historyOf("Mission_Daily").repetitionCount, 1);

  wait(day);
  // Started on one day and reported on the next, the victory belongs to the day of the start and
  // leaves the new day's mission open.
  start("Mission_Daily");
  wait(day);
  send(MissionFinishedRequest());
  EXPECT_EQ(refusalOf(startOf("Mission_Daily")), "not refused") << "he has won yesterday's";
}

TEST_F(BackendMissionsTest, ADayStillBeginsAtMidnightAfterTheClockWasAhead) {
  wait(365 * day);
  win("Mission_Daily");
  wait(-365 * day);
  win("Mission_Daily");
  // Times are in seconds and a day begins at a multiple of its length, so a remainder would mean
  // that the reset still follows the time of the fast clock.
  EXPECT_EQ(historyOf("Mission_Daily").resetTime % day, 0);
}

TEST_F(BackendMissionsTest, ALimitWithoutCyclesHoldsForEver) {
  publish("gameContent", firstMission + std::string("/maxRepetitions"), 1);
  win("Mission_Harbour_01");
  wait(400 * day);
  EXPECT_EQ(refusalOf(startOf("Mission_Harbour_01")), "maxRepetitionsReached");
}

TEST_F(BackendMissionsTest, ARoomMayStayTheSameUntilItIsWon) {
  publish("gameContent", firstMission + std::string("/difficulties/0/keepSeedOnFail"), true);
  // Plays one run, won or lost, and returns the seed it was played with. After the defeat the next
  // run has to repeat the seed; after the victory the one that follows has to get a new one.
  const auto play = [&](bool isWon) {
    start("Mission_Harbour_01");
    send(MissionFinishedRequest{.body = {isWon}});
    return historyOf("Mission_Harbour_01").difficultyHistories[0].levelGenerationSeed;
  };
  const auto seed = play(false);
  EXPECT_EQ(play(true), seed);
  EXPECT_NE(play(true), seed);
}

TEST_F(BackendMissionsTest, LootFollowsItsOddsAndTheSeed) {
  const auto draw = [&] {
    give("Loot_Harbour", 2'000, "lootTable");
    // A hit brings 4 or 10 pieces, so the divisions turn the balances into numbers of hits.
    return std::pair(balance("DNA_Raptor") / 4, balance("DNA_Pterosaur") / 10);
  };
  const auto [common, rare] = draw();
  EXPECT_NEAR(common, 2'000 * 0.35, 70);
  // The odds multiply along the way to the rare piece: 2,000 * 0.0375 gives 75 hits, and 50 to 100
  // are accepted.
  EXPECT_NEAR(rare, 2'000 * 0.1 * 0.5 * 0.75, 25);
  // A new backend begins its random numbers from the same seed, and the new player's balances
  // start afresh, so both counts have to come out exactly alike.
  server = std::make_unique<Backend>();
  logInAnew();
  EXPECT_EQ(draw(), std::pair(common, rare));
}

}  // namespace
}  // namespace backend::game
