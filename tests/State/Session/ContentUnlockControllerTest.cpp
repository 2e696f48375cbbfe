/*
 * Checks that a ContentUnlockController announces newly unlocked content by popups, one after
 * another and once each. The constructor marks what is unlocked at the start as viewed; a test
 * then raises the player's level and returns to the world map, which prepares the data and shows
 * the popups. Completion is announced after the last popup has closed, or at once if there is
 * none. A chapter selected in a popup is kept until the next return.
 */
#include "State/Session/ContentUnlockController.h"

#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Popups/InformationPopup.h"
#include "View/Rewards/ContentUnlockPopup.h"
#include "View/ScreenTest.h"
#include "support/FakeTutorial.h"
#include "support/LocalServer.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

class ContentUnlockControllerTest : public ScreenTest {
 protected:
  ContentUnlockControllerTest() {
    KeyValueStoreUtils::Initialize("AnonymousUser", false);
    // Old has no requirements and counts as unlocked from the start, while the others need level
    // 2. The popup type is read without regard to case and also as a number: "1" gives the
    // ChapterCompletePopup. Fireworks is no known type, so Odd is never shown.
    definitions->DefineContent(R"("ContentUnlocks": {
        "Old": {"id": "Old", "titleTexts": [{}], "popupType": "ContentUnlock"},
        "Shop": {"id": "Shop", "titleTexts": [{}], "popupType": "contentunlock", "priority": 1, "requirements": [{"operator": "AND", "type": "PlayerLevel", "values": ["2"]}]},
        "Odd": {"id": "Odd", "titleTexts": [{}], "popupType": "Fireworks", "requirements": [{"operator": "AND", "type": "PlayerLevel", "values": ["2"]}]},
        "Prologue": {"id": "Prologue", "titleTexts": [{}], "popupType": "1", "priority": 2, "requirements": [{"operator": "AND", "type": "PlayerLevel", "values": ["2"]}]}})");
    load<ContentUnlockPopup>();
    load<ChapterCompletePopup>();
    load<InformationPopup>();
    unlocks->OnContentUnlocksCompleted.add(&log, [this] { ++completions; });
    // This comes after the definitions are in place, so that Old is already viewed and is not
    // announced.
    unlocks->UpdateViewedContentUnlocks();
  }

  void ReturnToWorldMap() const {
    resultOf(unlocks->PrepareContentUnlockData());
    unlocks->ShowContentUnlockPopups();
  }
  // A popup must be on the screen. If its data is of another type, the cast to a reference throws.
  ContentUnlockPopupData& Shown() const {
    return dynamic_cast<ContentUnlockPopupData&>(*popups->GetCurrentPopup()->Data);
  }
  void Close() const { popups->GetCurrentPopup()->RequestClose(); }

  const std::shared_ptr<SmallContent> definitions = std::make_shared<SmallContent>();
  const std::shared_ptr<FakePlayer> player = std::make_shared<FakePlayer>();
  const std::shared_ptr<AnalyticsRecorder> tutorialAnalytics = std::make_shared<AnalyticsRecorder>();
  FakeTutorial tutorial;
  const std::shared_ptr<ContentUnlockController> unlocks = std::make_shared<ContentUnlockController>(
      definitions, player, nullptr, popups, &tutorial, tutorialAnalytics);
  int completions = 0;
};

TEST_F(ContentUnlockControllerTest, WhatIsUnlockedAfterLoadingIsAnnouncedOnce) {
  ReturnToWorldMap();
  EXPECT_FALSE(popups->GetCurrentPopup());
  EXPECT_EQ(completions, 1);

  player->profile.sanctuary.level = 2;
  ReturnToWorldMap();
  // Prologue has the priority 2 and comes before Shop with 1.
  EXPECT_TRUE(dynamic_cast<ChapterCompletePopup*>(popups->GetCurrentPopup()));
  Shown().OnChapterSelected("Harbour");
  Close();
  EXPECT_EQ(Shown().ContentUnlockData->id, "Shop");
  // Still the count from the first return, as Shop is open.
  EXPECT_EQ(completions, 1);
  Close();
  EXPECT_EQ(completions, 2);
  EXPECT_EQ(unlocks->TryGetSelectedChapter(), "Harbour");
  EXPECT_TRUE(tutorialAnalytics->events.empty());

  // Both unlocks are viewed by now, and this return also clears the chapter that was selected
  // before.
  ReturnToWorldMap();
  EXPECT_FALSE(popups->GetCurrentPopup());
  EXPECT_FALSE(unlocks->TryGetSelectedChapter());
}

TEST_F(ContentUnlockControllerTest, APopupThatMakesWayIsNotDoneWith) {
  tutorial.isFinished = false;
  player->profile.sanctuary.level = 2;
  ReturnToWorldMap();
  const auto urgent = std::make_shared<InformationPopupData>();
  urgent->Priority = 99;
  popups->ShowPopup<InformationPopup>(urgent);
  // The urgent popup is the current one, so this closes it and brings Prologue back. Prologue was
  // only covered, which must not be reported as a close.
  Close();
  EXPECT_TRUE(tutorialAnalytics->events.empty());

  Shown().OnChapterSelected("Harbour");
  Close();
  // Prologue is closed but Shop still follows, so the unlocks are not completed.
  EXPECT_EQ(completions, 0);
  Close();
  EXPECT_EQ(completions, 1);
  EXPECT_EQ(unlocks->TryGetSelectedChapter(), "Harbour");
  // Two unlock popups were closed, but only the one for Prologue leaves an event, and only while
  // the tutorial is unfinished.
  ASSERT_EQ(tutorialAnalytics->events.size(), 1);
  EXPECT_NE(tutorialAnalytics->events[0].find("Close Prologue Meta"), std::string::npos);
}

}  // namespace
}  // namespace Tessarin
