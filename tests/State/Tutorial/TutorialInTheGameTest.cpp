/*
 * Plays the sample game against a test backend and checks the lessons that come later: raising a
 * rank, taking a reward, and the closing words of two chapters. A test plays through the start,
 * changes the player's record in the backend and relaunches, so that the game loads the new
 * record. Then one event queues the lesson that is due, another starts it, and the test taps
 * through its words and buttons. The last two fixtures reopen a finished sequence and expect the
 * next launch to close it.
 */
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "State/Menus/ChallengeState.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "View/Tutorial/CallToActionAnimation.h"
#include "backend/game/Deed.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Scenes.h"
#include "player/RunningGame.h"
#include "support/GameTest.h"
#include "support/Pictures.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// The sample game's tutorial, in the language of the parameter.
class TutorialInTheGameTest : public GameTest, public testing::WithParamInterface<const char*> {
 protected:
  // Asking has an effect: the event queues the lesson that is due, and after that the controller
  // can tell whether one is ready. start() relies on this, as it asks before it sends its own
  // event.
  static bool isAnythingOffered() {
    FTUEEvents::SendContextualEvent("queue-contextual");
    return services().ftueController->IsAnyContextualSequenceReadyToPlay();
  }
  static void start() {
    ASSERT_TRUE(isAnythingOffered());
    FTUEEvents::SendContextualEvent("start-contextual");
  }
  // Presses what the hand points at, after tries to get away.
  void follow(const char* lesson, int steps) {
    for (int step = 1; step <= steps; ++step) {
      wait(2);
      pressBackKey();
      tapAt({640, 600});
      ASSERT_TRUE(tapToast());
      wait(1);
      savePictureIfAsked(format("tutorial/{0}-{1}-{2}", lesson, step, GetParam()));
      // Exactly one hand must be there after the back key and the tap elsewhere: none would mean
      // that the step was escaped, two that an older hand stayed behind.
      const auto hands = Scenes::findAll<PointingHand>();
      ASSERT_EQ(hands.size(), 1) << "in step " << step;
      tap(hands.front()->object().findAbove<Button>()->object());
    }
  }
  static int balanceOf(const char* currency) {
    return UserDataUtils::GetForeseenBalance(services().userDataController->GetWallet(), currency);
  }
};

TEST_P(TutorialInTheGameTest, ItLeadsToTheFirstRankAndNeverComesAgain) {
  Device::facts().language = GetParam();
  launch();
  ASSERT_TRUE(playToTheEnd());
  // Looks the creature up at each call, so the checks after a relaunch and inside waitUntil see
  // its present rank, not an older copy.
  const auto raptor = [] {
    return services().userDataController->GetOwnedCharacters().find("Dino_Raptor")->data;
  };
  backend.give(userId(), {{"currency", 30, "DNA_Raptor"}, {"currency", 500, "SC"}});
  relaunch();
  ASSERT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
  EXPECT_FALSE(isAnythingOffered()) << "the creature's level is too low for another rank";

  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.characters.at("Dino_Raptor").data.level = 10;
  });
  relaunch();
  ASSERT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
  start();
  for (const char* line : {"RankUp_1_1", "RankUp_1_2"}) {
    ASSERT_TRUE(waitUntil([&] { return shows(line); }, 5));
    wait(1);
    savePictureIfAsked(format("tutorial/{0}-{1}", line, GetParam()));
    tapAt({20, 20});
  }
  wait(1);
  EXPECT_FALSE(shows("RankUp_1_2"));
  EXPECT_EQ(raptor().rank, 1);
  // A failed ASSERT inside follow ends just that method; this macro makes it end the test too.
  ASSERT_NO_FATAL_FAILURE(follow("RankUp", 4));
  EXPECT_TRUE(waitUntil([&] { return raptor().rank == 2; }, 10));
  wait(5);
  EXPECT_FALSE(services().ftueController->IsAnyFTUEFlowSequencePlaying());
  ASSERT_TRUE(tapToast());
  EXPECT_TRUE(waitUntil([] { return isIn<ChallengeState>(); }, 5));

  relaunch();
  ASSERT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
  // Asked after a relaunch, so the completion must have been stored and not merely kept in memory.
  EXPECT_TRUE(services().ftueController->IsSequenceCompleted("FTUE_RankUp"));
  EXPECT_FALSE(isAnythingOffered());
}

TEST_P(TutorialInTheGameTest, ItLeadsToTheFirstReward) {
  Device::facts().language = GetParam();
  launch();
  ASSERT_TRUE(playToTheEnd());
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    report(player, {"missionFinished", {{"missionState", "Successful"}}, 3});
  });
  relaunch();
  ASSERT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
  // Read after the relaunch and before the lesson, so that the difference is the lesson's own: a
  // balance of 40 must become 50.
  const int amber = balanceOf("HC");
  start();
  ASSERT_TRUE(waitUntil([] { return shows("tutorial_reward"); }, 5));
  ASSERT_NO_FATAL_FAILURE(follow("Reward", 3));
  EXPECT_TRUE(waitUntil([&] { return balanceOf("HC") == amber + 10; }, 20));
  EXPECT_TRUE(services().ftueController->IsSequenceCompleted("FTUE_FirstReward"));
}

TEST_P(TutorialInTheGameTest, EachChaptersEndHasItsClosingWordsOnce) {
  Device::facts().language = GetParam();
  launch();
  ASSERT_TRUE(playToTheEnd());
  for (const auto& [boss, words] :
       {std::pair{"Mission_Harbour_05", "HarbourFree"}, {"Mission_Marsh_05", "MarshFree"}}) {
    // In the second round this also shows that the words for Harbour, already heard, are not
    // offered again.
    EXPECT_FALSE(isAnythingOffered()) << "before " << boss;
    backend.withPlayer(userId(), [&](backend::game::Player& player) { markAsWon(player, boss); });
    relaunch();
    ASSERT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
    start();
    for (const char* line : {"_1_1", "_1_2"}) {
      const std::string key = std::string(words) + line;
      ASSERT_TRUE(waitUntil([&] { return shows(key); }, 5)) << key;
      wait(1);
      savePictureIfAsked(format("tutorial/{0}-{1}", key, GetParam()));
      tapAt({20, 20});
    }
    wait(2);
  }
  EXPECT_FALSE(isAnythingOffered());
}

// The game was closed after the hero's level was paid, and before the lesson was completed. The next level may cost too much.
using RaisedHeroTest = GameTest;
TEST_F(RaisedHeroTest, NeedsNoLessonInRaisingHim) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  const auto isOver = [] { return services().ftueController->IsLastMainFTUESequenceCompleted(); };
  services().ftueController->SetSequenceNotCompleted("FTUE_LevelUp");
  // The sequence must be open again first, or the check after the relaunch would prove nothing.
  ASSERT_FALSE(isOver());
  wait(2);
  relaunch();
  ASSERT_TRUE(waitUntil([&] { return isIn<MissionSelectionState>() && isOver(); }, 60));
}

// He began with a sign-in, abandoned the first mission and has won another one since.
using AbandonedLandingTest = GameTest;
TEST_F(AbandonedLandingTest, IsOverWithTheNextVictory) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  services().ftueController->SetSequenceNotCompleted("FTUE_Landing");
  wait(2);
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.histories.erase("Mission_Tutorial");
    markAsWon(player, "Mission_Harbour_01");
  });
  // Lets the next launch enter the tutorial mission if the game still thinks it due; without this
  // the count of 0 below would mean little.
  skipsTheTutorialMission = false;
  relaunch();
  ASSERT_TRUE(waitUntil(&isIn<MissionSelectionState>, 60));
  EXPECT_EQ(timesEntered("LaunchFTUEMissionState"), 0);
  EXPECT_TRUE(services().ftueController->IsSequenceCompleted("FTUE_Landing"));
}

// Names the cases by the first two letters, "en" and "de", as a hyphen is not allowed in a test's
// name.
INSTANTIATE_TEST_SUITE_P(Languages, TutorialInTheGameTest, testing::Values("en-US", "de-DE"),
                         [](const auto& each) { return std::string(each.param, 2); });

}  // namespace
}  // namespace Tessarin
