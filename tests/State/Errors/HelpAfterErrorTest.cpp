/*
 * Follows the player who asks for support from an error popup: the help centre has to open once,
 * can be closed, and gives the game back afterwards. meetServerError brings up the popup, and
 * leave closes a screen by its icon once it takes taps. The tests put another popup, a starting
 * mission or a ban in the way to check the order of the screens.
 */
#include "State/Mission/MissionRoadTest.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/Mission/PrepareMissionState.h"
#include "State/Navigation/GoToController.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "backend/game/Player.h"
#include "engine/canvas/Pointers.h"
#include "engine/services/HelpCentre.h"
#include "engine/services/Phone.h"
#include "player/Screen.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

using player::Screen;

// The player presses "Help" in the popup that tells of an error.
class HelpAfterErrorTest : public MissionRoadTest {
 protected:
  void meetServerError() {
    answerInstead({{"/feature/status", {.status = 500}}});
    forget(services().vantorFeaturesStatusMonitor->UpdateVantorFeaturesStatus());
    ASSERT_TRUE(waitUntil([] { return shows("serverError_title"); }));
  }
  // The title alone is not enough, as it may be visible while taps are still blocked.
  static bool canLeave(const char* title) {
    return shows(title) && Pointers::enabled() && Screen::findIconButton("close");
  }
  void leave(const char* title) {
    ASSERT_TRUE(waitUntil([=] { return canLeave(title); }, 5));
    wait(1);
    tapAt(Screen::findIconButton("close").value());
  }
  static bool canUseTheMap() { return Pointers::enabled() && Screen::findIconButton("settings"); }
};

TEST_F(HelpAfterErrorTest, ItComesAtOnceAndOnlyOnce) {
  logIn();
  meetServerError();
  wait(1);
  // The position is taken once, so the second tap lands on the same spot even if the button has
  // gone by then.
  const Vec2 help = Screen::findButton(Screen::wording("btn_CustomerSupport")).value();
  for (int i = 0; i < 2; ++i) tapAt(help);
  leave("helpCentre_title");
  EXPECT_TRUE(waitUntil(&canUseTheMap, 5));
  EXPECT_EQ(phone<HelpDesk>().visited.size(), 1);
}

TEST_F(HelpAfterErrorTest, AMoreUrgentPopupBelowTheErrorCanBeAnsweredBefore) {
  logIn();
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    // Pays out the whole balance, so that pressing Play opens the popup about missing stamina.
    player.pay({{"Stamina", player.GetSynchedBalance("Stamina").value(), "currency"}});
  });
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  services().goToController->GoToLocation(
      {.location = "StandardMissionSetup", .focus = "Mission_Harbour_01"});
  ASSERT_TRUE(press("btn_Play"));
  ASSERT_TRUE(waitUntil([] { return shows("missing_stamina_title"); }, 5));
  meetServerError();
  ASSERT_TRUE(press("btn_CustomerSupport"));
  // The stamina popup lay below the error and comes first; the help centre waits until it is
  // closed.
  leave("missing_stamina_title");
  leave("helpCentre_title");
  EXPECT_TRUE(press("btn_Play"));
}

TEST_F(HelpAfterErrorTest, TheFightBeginsAfterIt) {
  logIn();
  start("Mission_Hunt_01");
  ASSERT_TRUE(waitUntil(&isIn<PrepareMissionState>));
  meetServerError();
  ASSERT_TRUE(press("btn_CustomerSupport"));
  ASSERT_TRUE(waitUntil([] {
    return isIn<PlayingMissionState>() && !machine().GetState<PlayingMissionState>()->IsPlayingIntro();
  }));
  wait(1);
  // The mission has loaded behind the help centre, but time stands still until the player leaves
  // it.
  EXPECT_EQ(Loop::timeScale, 0);
  leave("helpCentre_title");
  wait(1);
  EXPECT_EQ(Loop::timeScale, 1);
  EXPECT_TRUE(waitUntilItIsPlayed());
}

TEST_F(HelpAfterErrorTest, WhoIsBannedReadsInPeaceAndIsToldAgainAfterwards) {
  log.allow("Failed to get versions");
  logIn();
  backend.ban(userId(), "cheating");
  relaunch();
  ASSERT_TRUE(press("btn_CustomerSupport"));
  ASSERT_TRUE(waitUntil([] { return canLeave("helpCentre_title"); }, 5));
  // This wait is meant to fail: for 20 seconds nothing may cover or close the help centre.
  EXPECT_FALSE(waitUntil([] { return !canLeave("helpCentre_title"); }, 20));
  leave("helpCentre_title");
  ASSERT_TRUE(waitUntil([] { return shows("banned_title"); }, 5));
  ASSERT_TRUE(press("btn_OK"));
  EXPECT_TRUE(waitUntil([this] { return timesEntered("RebootState") > 0; }, 5));
}

}  // namespace
}  // namespace Tessarin
