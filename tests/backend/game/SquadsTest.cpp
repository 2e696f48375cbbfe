/*
 * Sends creatures away on squad missions and checks when they are busy, when they can be claimed
 * and when a mission is offered again. A start puts an action into the player's queue and ties the
 * creature to it by an assignment; the claim names both queue and action, pays the rewards and
 * frees the creature. The tests shift the clock between these steps, also across midnight and back
 * by a year.
 */
#include "Data/Requests/Characters.h"
#include "Data/Requests/WelcomeBack.h"
#include "support/BackendPlayerTest.h"

namespace backend::game {
namespace {

class BackendSquadsTest : public BackendPlayerTest {
 protected:
  // Brings the story and the creature far enough for Squad_Patrol, which most tests here send
  // first; Squad_Haul still lacks something and is refused at this point.
  BackendSquadsTest() {
    markAsWon({"Mission_Harbour_01", "Mission_Harbour_02", "Mission_Harbour_04"});
    server->withPlayer(userId,
                       [](Player& player) { player.record.characters.at("Dino_Raptor").data.level = 2; });
  }
  static StartSquadMissionRequest squadOf(const char* missionId) { return {.body = {missionId}}; }
  // Asks the backend each time instead of reading the record, so that the actions are brought up
  // to the present first.
  ActionQueueInstance queue() { return send(GetSquadMissionsRequest()).updatedData.actionQueues[0]; }
  // The action is given by its place in the queue at this moment. Claimed actions leave the queue
  // and the later ones move up, so after claiming 0 the next is 0 again.
  ClaimSquadMissionRequest claimOf(std::size_t action, bool isInstant = false, bool useAd = false) {
    return {.body = {queue().instanceId, queue().actions[action].instanceId, isInstant, useAd}};
  }
};

TEST_F(BackendSquadsTest, ASquadIsBusyUntilItIsClaimed) {
  EXPECT_EQ(refusalOf(squadOf("Squad_Haul")), "requirementsNotMet");
  EXPECT_EQ(refusalOf(squadOf("Squad_Expedition")), "notAvailable");
  const auto started = send(squadOf("Squad_Patrol")).updatedData;
  EXPECT_EQ(started.assignments[0].data.assignee.id, idOf("Dino_Raptor"));
  EXPECT_EQ(started.assignments[0].data.assignment.id, started.actionQueues[0].actions[0].instanceId);
  EXPECT_EQ(refusalOf(squadOf("Squad_Patrol")), "notAvailable");
  EXPECT_EQ(refusalOf(startOf("Mission_Harbour_01", {"Hero_Mara", "Dino_Raptor"})), "characterIsBusy");

  wait(299);
  // Built once and sent three times: a second too early, in time after 300 seconds, and again when
  // the action is already gone.
  const auto claim = claimOf(0);
  EXPECT_EQ(refusalOf(claim), "notCompleted");
  wait(1);
  const auto claimed = send(claim);
  EXPECT_EQ(sumOf(claimed.rewards, "SC"), 150);
  EXPECT_EQ(claimed.deletedData.assignments[0].objectId, started.assignments[0].objectId);
  EXPECT_EQ(refusalOf(claim), "notFound");

  EXPECT_EQ(refusalOf(squadOf("Squad_Patrol")), "notAvailable");
  wait(day);
  EXPECT_EQ(refusalOf(squadOf("Squad_Patrol")), "not refused");
}

TEST_F(BackendSquadsTest, ACollectedSquadCountsForItsDailyTask) {
  send(squadOf("Squad_Patrol"));
  wait(300);
  server->withPlayer(userId, [](Player& player) {
    player.record.dailyObjectives.objectives = {{.id = "Daily_Squad", .status = "pending"}};
  });
  send(claimOf(0));
  EXPECT_EQ(record().dailyObjectives.objectives[0].status, "completed");
}

TEST_F(BackendSquadsTest, WhoeverIsAwayAtMidnightTakesNothingFromTheNewDay) {
  give("Dino_Ankylosaur", 1, "character");
  // Leaves one minute until midnight, so both squads depart on the old day and return on the new
  // one.
  wait(day / 2 - 60);  // It was noon.
  send(squadOf("Squad_Patrol"));
  send(squadOf("Squad_Haul"));
  wait(day / 4);
  // The second goes first; the other order would need index 0 twice.
  send(claimOf(1));
  send(claimOf(0));
  EXPECT_EQ(refusalOf(squadOf("Squad_Patrol")), "not refused");
  EXPECT_EQ(refusalOf(squadOf("Squad_Haul")), "not refused");
}

TEST_F(BackendSquadsTest, TheRestIsSkippedForAmberOrAnAdvert) {
  give("Dino_Ankylosaur", 1, "character");
  send(squadOf("Squad_Patrol"));
  send(squadOf("Squad_Haul"));
  wait(50);
  // 250 of the 300 seconds are left, and 250 / 600 * 5 is about 2.1, which makes 3.
  EXPECT_EQ(send(claimOf(0, true)).costs[0].amount, 3);  // Each ten minutes cost 5, rounded up.
  EXPECT_EQ(refusalOf(claimOf(0, true, true)), "insufficientAds");
  // Without a credited advert the skip is refused, and the squad stays in the queue for the next
  // try.
  server->creditAdvert(userId, "Ad_SquadSkip");
  send(claimOf(0, true, true));
  EXPECT_EQ(balance("SquadFreeSkip"), 2);
}

using BackendFirstSquadTest = BackendPlayerTest;

// Until "The cages" is won, the creature that the first squad wants is the player's only one.
TEST_F(BackendFirstSquadTest, TheFirstSquadIsOfferedWhenTheStoryCanSpareItsCreature) {
  // This fixture has nothing won in advance, so the offers can be watched from the beginning of
  // the story.
  const auto offered = [this] { return List<Text>(record().squadMissions.data.activeSquadMissionIds); };
  win("Mission_Harbour_01");
  EXPECT_TRUE(offered().empty());
  win("Mission_Harbour_02", {"Hero_Mara", "Dino_Raptor"});
  EXPECT_EQ(std::ranges::count(offered(), "Squad_Patrol"), 1);
}

// For one launch the machine's clock was a year ahead.
TEST_F(BackendSquadsTest, WhatHappenedWhileTheClockWasAheadHoldsNobodyUp) {
  wait(365 * day);
  send(squadOf("Squad_Patrol"));
  win("Mission_Harbour_01");
  const auto stamina = balance("Stamina");
  send(ClaimWelcomeBackDayRequest{.body = {"Calendar_Harbour"}});
  const auto objectives = record().dailyObjectives.endsAt;
  wait(-365 * day);

  send(FullDataRequest());
  // Half an hour is enough for the squad to return and for stamina to grow, but only if the times
  // noted a year ahead were brought back with the clock.
  wait(hour / 2);
  EXPECT_GT(balance("Stamina"), stamina);
  send(claimOf(0));
  wait(day);
  EXPECT_EQ(refusalOf(squadOf("Squad_Patrol")), "not refused");
  EXPECT_EQ(refusalOf(ClaimWelcomeBackDayRequest{.body = {"Calendar_Harbour"}}), "not refused");
  // The tasks have to end about a year earlier than before; the 360 days leave room for the day
  // that has passed since.
  EXPECT_LT(record().dailyObjectives.endsAt, objectives - 360 * day);
}

TEST_F(BackendSquadsTest, ThreeSquadsTravelAtTheSameTime) {
  give("Dino_Ankylosaur", 1, "character");
  give("Dino_Dimetrodon", 1, "character");
  server->withPlayer(userId,
                     [](Player& player) { player.record.characters.at("Dino_Dimetrodon").data.level = 4; });
  for (const char* mission : {"Squad_Haul", "Squad_Beacon", "Squad_Patrol"}) send(squadOf(mission));
  EXPECT_TRUE(queue().actions[2].progress);
  server->withPlayer(userId, [](Player& player) {  // They were sent when only two could travel.
    // Recreates an older record: two may travel, and the third action waits without progress. The
    // next look at the queue has to send it off, and 300 seconds later it can be claimed.
    ActionQueueInstance& queue = player.record.queues.at("Squad_Missions_Queue");
    queue.size->threads = 2;
    queue.actions[2].progress.reset();
  });
  EXPECT_TRUE(queue().actions[2].progress);
  wait(300);
  EXPECT_TRUE(queue().actions[2].claimable);
}

}  // namespace
}  // namespace backend::game
