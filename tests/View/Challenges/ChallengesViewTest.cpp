/*
 * Opens the challenges screen on sample player data and checks which tab it chooses, how it sorts
 * entries and when claiming is possible. The helpers write objective states and achievement
 * progress into the session's controllers, and Open then shows the view with the session's
 * definitions. Tests change the data first and open afterwards, so that the view is set up from
 * the new state. Claims are only requested through the view's event; nothing here answers them.
 */
#include "View/Challenges/ChallengesView.h"

#include "Data/Player/AchievementDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "View/Challenges/AchievementWidget.h"
#include "View/Challenges/DailyChallengeChecker.h"
#include "View/ScreenTest.h"
#include "engine/canvas/Button.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

class ChallengesViewTest : public SessionScreenTest {
 protected:
  // With one objective of the day, in that state.
  void SetObjective(const char* status) const {
    session.userData->GetDailyObjectiveDataController().UpdateData({.objectives = {{"Daily_Win", status}}},
                                                                   {});
  }
  void Win(int missions) const {
    session.userData->GetAchievementDataController().UpdateData(
        {{"Achievement_Victories", {.progress = missions}}});
  }
  void Open(std::string_view focus, bool isTutorialOver = true) {
    // Closing first makes each call a fresh opening, even when the test already has the view open.
    view.CloseImmediate();
    ui->ShowView<ChallengesView>({.Achievements = &session.definitions->GetAchievements(),
                                  .DailyObjectives = &session.definitions->GetDailyObjectives(),
                                  .IsLastMainFTUESequenceCompleted = isTutorialOver,
                                  .Focus = focus,
                                  .ShouldSetupTracker = true});
    finishAnimations();
  }

  ChallengesView& view = load<ChallengesView>();
};

TEST_F(ChallengesViewTest, OpensWhereSomethingCanBeClaimed) {
  struct Case {
    const char *focus, *objective;
    int victories;
    bool isTutorialOver, opensObjectives;
  };
  // Without a focus the objectives open, unless only an achievement can be claimed, as with 3
  // victories and a pending objective. If both can be claimed, the objectives win. A named focus
  // beats what is claimable, and before the tutorial is over the achievements open even with a
  // completed objective.
  for (const Case& each : {Case{"", "pending", 0, true, true},
                           {"", "pending", 3, true, false},
                           {"", "completed", 3, true, true},
                           {"DailyObjectives", "pending", 3, true, true},
                           {"Achievements", "completed", 0, true, false},
                           {"", "completed", 0, false, false}}) {
    SetObjective(each.objective);
    // Written for every row, zero included, because the session keeps the victories of the row
    // before.
    Win(each.victories);
    Open(each.focus, each.isTutorialOver);
    EXPECT_EQ(view.AreDailyObjectivesOpen, each.opensObjectives)
        << each.focus << ", " << each.objective << ", " << each.victories << " victories";
  }
}

TEST_F(ChallengesViewTest, ListsWhatCanBeClaimedFirst) {
  Win(3);
  session.userData->GetAchievementDataController().UpdateData(
      {{"Achievement_Creatures", {.progress = 6, .lastClaimedTier = 2}},
       {"Achievement_Equipment", {.progress = 3}}});
  Open("Achievements");
  Words titles;
  for (const auto& shown : Ref(view.object().findBelow<ChallengePoolingScrollHandler>())->GetShownItems())
    titles.push_back(shown.Item->childAt("Title")->find<Label>()->visibleText());
  // The list may hold more entries, and only its head matters. Without this check, resize would
  // pad a shorter list with empty titles.
  ASSERT_GE(titles.size(), 3u);
  titles.resize(3);
  EXPECT_EQ(titles, (Words{"Tinkerer", "Veteran", "Trainer"}));
}

TEST_F(ChallengesViewTest, AllIsClaimedWhereSomethingIsDone) {
  const Button& claimAll = *Ref(Ref(view.object().findChild("ClaimAll"))->find<Button>());
  SetObjective("pending");
  Win(3);
  Open("Achievements");
  EXPECT_TRUE(claimAll.interactable());
  // The button answers for the open tab alone: the achievement can still be claimed, but the day's
  // objective is pending, so the button goes off after the switch.
  press("challenges_today");
  EXPECT_FALSE(claimAll.interactable());
  SetObjective("completed");
  Open("DailyObjectives");
  EXPECT_TRUE(claimAll.interactable());
}

TEST_F(ChallengesViewTest, WhatWasDoneBeforeTheStoryEndedCanStillBeClaimed) {
  session.userData->GetMissionHistoryDataController().UpdateData(
      {.objectId = "Mission_Marsh_Hard_05",
       .data = {.missionHistories = {{"0",
                                      {.difficultyHistories = {{.difficultyId = "Mission_Marsh_05_Hard",
                                                                .difficultyCompleted = true}}}}}}});
  // With this mission in the history the requirement reads as fulfilled in both rounds. Only the
  // objective's own status decides whether it can be claimed.
  for (const char* status : {"pending", "completed"}) {
    session.userData->GetDailyObjectiveDataController().UpdateData(
        {.objectives = {{"Daily_LevelUp", status}}}, {});
    Open("DailyObjectives");
    EXPECT_TRUE(shows("requirement_story_over"));
    // The string_view makes this compare the text; two char pointers would compare addresses.
    EXPECT_EQ(canPress("btn_Claim"), status == std::string_view("completed"));
    savePictureIfAsked(std::string("ChallengesAfterTheStory-") + status);
  }
}

TEST_F(ChallengesViewTest, AnEntryIsClaimedOnlyOnceUntilItIsShownAgain) {
  Win(3);
  Open("Achievements");
  view.OnClaimAchievementRequested.add(
      this, [this](const auto& progress) { heard.emplace_back(progress->GetAchievement().id.view()); });
  // One press disables the entry's button at once, without waiting for an answer, so a second
  // press can't send the same claim again.
  press("btn_Claim");
  EXPECT_EQ(takeHeard(), Words{"Achievement_Victories"});
  EXPECT_FALSE(canPress("btn_Claim"));
  // This block belongs to the view and outlasts a new opening, unlike the state of a single entry.
  // Once it is lifted the button works again, because the entry has been shown anew and its
  // achievement is still unclaimed in the data.
  view.BlockAllClaimInput(true);
  Open("Achievements");
  EXPECT_FALSE(canPress("btn_Claim")) << "another claim is on its way";
  view.BlockAllClaimInput(false);
  EXPECT_TRUE(canPress("btn_Claim"));
}

}  // namespace
}  // namespace Tessarin
