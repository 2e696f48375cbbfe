/*
 * Follows a player through missions: which ones are open, what they cost and give, and what is
 * remembered of them. One fixture defines a small story and an event, and wins arrive as mission
 * histories from the server. Requirements, cost formulas and reward previews are then worked out
 * from content and histories together. Later tests write a generated mission over its template and
 * keep the record of a single run until it is dropped.
 */
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Player/GeneratedMissionDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Rules/MissionHistoryUtils.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class MissionProgressTest : public PlayerDataTest {
 protected:
  MissionProgressTest() {
    // Mission B and the chapter "Hard" both open once A is completed. A costs Stamina by the
    // number of its wins, 2 * wins + 5, and its rewards come from three places: the prize list,
    // the tag objective (Star) and the crates (Key). Boss belongs to the event "Hunt", whose first
    // run started 100 seconds ago.
    definitions->DefineContent(Dated(R"(
      "Characters": {"Rex": {"id": "Rex"}},
      "Formulas": {"Dearer": {"type": "Linear", "param1": 2, "param2": 5}},
      "Events": {"Hunt": {"id": "Hunt", "initialStartDate": NOW-100, "initialExpirationDate": NOW+100,
                          "repetitionOffset": 1000, "repetitionCount": -1}},
      "ProgressionCosts": {"Fee": {"progressionCosts": [{"id": "Stamina", "value": "Dearer", "progressionType": "MissionCount"}]}},
      "ProgressionRewards": {"Prize": {"progressionRewards": [{"id": "SC", "value": "10"}, {"id": "Rex", "type": "character", "value": "1"},
          {"id": "HC", "value": "3", "itemSpecificData": {"requirements": [{"operator": "AND", "type": "DifficultyNotCompleted", "values": ["A_Easy"]}]}}]}},
      "InteractiveObjects": {"Crates": {"interactiveObjects": [{"rewards": [{"id": "Key", "amount": 1}]}]}},
      "ChapterGroups": {
        "Story": {"identifier": "Story", "category": "Standard", "chapters": [
          {"identifier": "Easy", "type": "Easy", "missions": [
            {"identifier": "A", "tagObjectives": [{"missionObjectives": [{"rewards": [{"id": "Star", "amount": 2}]}]}],
             "difficulties": [{"id": "A_Easy", "type": "Easy", "progressiveCostsArrayId": "Fee",
                               "progressiveRewardsArrayId": "Prize", "interactiveObjectsArrayId": "Crates"}]},
            {"identifier": "B", "difficulties": [{"id": "B_Hard", "type": "Hard"}],
             "requirements": [{"operator": "AND", "type": "MissionCompleted", "values": ["A"]}]}]},
          {"identifier": "Hard", "type": "Hard", "requirements": [{"operator": "AND", "type": "MissionCompleted", "values": ["A"]}],
           "missions": [{"identifier": "C", "difficulties": [{"id": "C_Hard", "type": "Hard"}]}]}]},
        "Event": {"identifier": "Event", "category": "Event", "eventId": "Hunt", "chapters": [{"missions": [{"identifier": "Boss"}]}]}})"));
  }

  // Sends one completed run in which the dialog "Intro" was seen. The period is the key under
  // which the history is filed: "0" for story missions, the start of the run for a mission of an
  // event.
  void Win(const std::string& mission, const std::string& difficulty, const std::string& period = "0") {
    Update(
        R"("missionHistories": [{"objectId": ")" + mission + R"(", "data": {"missionHistories": {")" +
        period +
        R"(": {"repetitionCount": 1, "seenDialogs": ["Intro"], "difficultyHistories": [{"difficultyId": ")" +
        difficulty + R"(", "difficultyCompleted": true}]}}}}])");
  }
  std::string Preview() const {
    const Mission& mission = *Content().TryGetMissionFromId("A");
    // Both lists start with an entry that must be gone afterwards, which shows that filling them
    // replaces their content.
    List<Reward> rewards{{{"Stale"}}};
    List<Cost> costs{{"Stale"}};
    UserDataUtils::PopulateMissionRewards(mission, mission.difficulties[0], *userData, Content(), rewards);
    UserDataUtils::PopulateMissionCosts("A", mission.difficulties[0], *userData, Content(), costs);
    return AmountsOf(rewards) + " for " + AmountsOf(costs);
  }

  MissionHistoryDataController& histories = userData->GetMissionHistoryDataController();
};

TEST_F(MissionProgressTest, WinsOpenMissionsAndCompleteChapters) {
  const Chapter* easy = Content().TryGetChapterFromId("Easy");
  const auto opensOn = [&] {
    return UserDataUtils::GetLastUnlockedChapterAndGroup(*userData, Content()).Chapter->identifier;
  };
  EXPECT_EQ(RequirementsUtils::TryGetLastAvailableMission(easy, *userData, Content())->identifier, "A");
  EXPECT_EQ(opensOn(), "Easy");
  EXPECT_FALSE(histories.IsChapterCompleted("Easy"));
  // A mission without any history plays no such dialog, although this one has not been seen.
  EXPECT_FALSE(histories.ShouldPlayDialog("A", "Outro"));

  Win("A", "A_Easy");
  EXPECT_EQ(RequirementsUtils::TryGetLastAvailableMission(easy, *userData, Content())->identifier, "B");
  EXPECT_EQ(opensOn(), "Hard");
  // The chapter's type is Easy and the only difficulty of B is Hard, so winning A_Easy is enough
  // even while B is still open.
  EXPECT_TRUE(histories.IsChapterCompleted("Easy")) << "B has no difficulty of that type";
  EXPECT_TRUE(histories.ShouldPlayDialog("A", "Outro"));
  EXPECT_FALSE(histories.ShouldPlayDialog("A", "Intro"));

  Win("B", "B_Hard");
  Win("C", "C_Hard");
  // With both missions of the chapter won, none is left to offer, yet the last unlocked chapter is
  // still found.
  EXPECT_FALSE(RequirementsUtils::TryGetLastAvailableMission(easy, *userData, Content()));
  EXPECT_FALSE(histories.IsAnyMissionAvailableInChapter(*easy));
  EXPECT_EQ(opensOn(), "Hard");
}

TEST_F(MissionProgressTest, EachRunOfAnEventBeginsAnew) {
  // NOW-100 is the start of the current run of "Hunt", so this win belongs to that run.
  Win("Boss", "Boss_Easy", "NOW-100");
  EXPECT_TRUE(histories.IsMissionCompleted("Boss"));
  EXPECT_TRUE(histories.IsDifficultyCompleted("Boss_Easy"));
  // One second past the expiration at NOW+100 the win of that run no longer counts, neither for
  // the mission nor for its difficulty.
  Wait(101);
  EXPECT_FALSE(histories.IsMissionCompleted("Boss"));
  EXPECT_FALSE(histories.IsDifficultyCompleted("Boss_Easy"));
}

TEST_F(MissionProgressTest, NewContentKnowsMissionsWhoseHistoriesCameBefore) {
  Win("Later", "Later_Easy");
  // No content defines this mission yet, so its history is kept but answers nothing.
  EXPECT_FALSE(histories.IsMissionCompleted("Later"));
  definitions->DefineContent(
      R"("ChapterGroups": {"New": {"chapters": [{"missions": [{"identifier": "Later"}]}]}})");
  EXPECT_TRUE(histories.IsMissionCompleted("Later"));
}

TEST(MissionHistoryUtils, RepetitionsCountUntilTheExactReset) {
  constexpr std::int64_t day = 86400, reset = 1'700'000'000;
  const Mission daily{.maxRepetitions = 3, .cycleDuration = day};
  const MissionHistory history{.repetitionCount = 3, .resetTime = reset};
  // The reset second itself still belongs to the old cycle: all 3 repetitions count at the reset,
  // and one second later there are 0.
  EXPECT_TRUE(MissionHistoryUtils::IsMaxRepetitionsCompleted(&history, daily, reset));
  EXPECT_EQ(MissionHistoryUtils::GetRepetitionsCount(&history, daily, reset), 3);
  // The next reset lies whole cycles after the stored one, and a time that falls exactly on a
  // reset is its own answer.
  EXPECT_EQ(MissionHistoryUtils::GetNextResetTime(&history, daily, reset), reset);
  EXPECT_FALSE(MissionHistoryUtils::IsMaxRepetitionsCompleted(&history, daily, reset + 1));
  EXPECT_EQ(MissionHistoryUtils::GetRepetitionsCount(&history, daily, reset + 1), 0);
  // Single precision can't tell this second from the reset that follows it.
  EXPECT_EQ(MissionHistoryUtils::GetNextResetTime(&history, daily, reset + 900 * day - 1), reset + 900 * day);
  // A maximum of -1 means no limit, so even 3 repetitions don't exhaust the mission.
  EXPECT_FALSE(MissionHistoryUtils::IsMaxRepetitionsCompleted(&history, {.maxRepetitions = -1}, reset));
}

TEST_F(MissionProgressTest, ThePreviewLeavesOutWhatThePlayerWouldNotGet) {
  EXPECT_EQ(Preview(), "SC 10, Rex 1, HC 3, Star 2, Key 1 for Stamina 5");
  Win("A", "A_Easy");
  Update(R"("characters": [{"data": {"definitionId": "Rex"}}])");
  // HC requires that A_Easy is not completed, and Rex is already owned, so both drop out. One win
  // raises the cost from 2 * 0 + 5 = 5 to 2 * 1 + 5 = 7.
  EXPECT_EQ(Preview(), "SC 10, Star 2, Key 1 for Stamina 7");
}

TEST_F(MissionProgressTest, AGeneratedMissionIsWrittenOverItsTemplate) {
  // The template sets no biome location, and sending one must not keep the other fields from being
  // written.
  const std::string generated = R"("generatedMissions": [{"data": {"identifier": "A", "type": "Daily",
      "biomeLocation": {"id": "NoPlaceToWriteIt"}, "tagObjective": {"id": "Made"},
      "difficulty": {"enemyPower": 77, "rewards": [{"id": "Gem", "amount": 4}], "costList": {"costs": [{"id": "Ticket", "amount": 1}]}}}}])";
  const Mission* deleted = nullptr;
  userData->GetGeneratedMissionDataController().OnMissionDataDeleted.add(
      &log, [&](const Mission* mission) { deleted = mission; });
  Update(generated);
  // The generated rewards and costs take the place of the lists worked out from the template, and
  // the new tag objective has no Star. The crates are not part of the generated data and still
  // give their Key.
  EXPECT_EQ(Preview(), "Gem 4, Key 1 for Ticket 1");

  Delete(generated);
  // Deleting brings back the rewards and costs of the template, but not everything: Star stays
  // gone, and the enemy power and the type keep their generated values.
  EXPECT_EQ(Preview(), "SC 10, Rex 1, HC 3, Key 1 for Stamina 5");
  // The event hands over the template itself, which remains in the content after the deletion.
  ASSERT_EQ(deleted, Content().TryGetMissionFromId("A"));
  EXPECT_EQ(deleted->difficulties[0].enemyPower, 77);
  EXPECT_EQ(deleted->type, "Daily");
}

TEST_F(MissionProgressTest, TheRecordOfARunStaysUntilItIsForgotten) {
  CurrentMissionDataController& current = userData->GetCurrentMissionDataController();
  Text runId;
  current.OnUniqueMissionIdReceived.add(&log, [&](const Text& id) { runId = id; });
  Update(R"("missionInfo": {"missionUniqueId": "run1", "missionRewards": [{"id": "SC", "amount": 9}],
      "missionFailedRewards": [{"id": "SC", "amount": 1}],
      "crateRewards": [{"id": "HC", "amount": 2, "itemSpecificData": {"groupUniqueId": "g1"}}, {"id": "Other"}]})");
  EXPECT_EQ(runId, "run1");
  EXPECT_EQ(AmountsOf(current.GetRewards(true)), "SC 9");
  EXPECT_EQ(AmountsOf(current.GetRewards(false)), "SC 1");
  // Only crate rewards with the asked group are returned; "Other" names no group and is left out.
  EXPECT_EQ(AmountsOf(current.GetCrateRewards("g1")), "HC 2");

  current.ForgetMissionInfo();
  EXPECT_FALSE(current.IsCurrentMissionValid());
  // Once forgotten, the rewards come back as empty lists, so callers can ask without checking for
  // a valid run first.
  EXPECT_TRUE(current.GetRewards(true).empty() && current.GetCrateRewards("g1").empty());
}

}  // namespace
}  // namespace Tessarin
