#include "State/Mission/MissionRoadTest.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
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
  const Vec2 help = Screen::findButton(Screen::wording("btn_CustomerSupport")).value();
  for (int i = 0; i < 2; ++i) tapAt(help);
  leave("helpCentre_title");
  EXPECT_TRUE(waitUntil(&canUseTheMap, 5));
  EXPECT_EQ(phone<HelpDesk>().visited.size(), 1);
}

}  // namespace
}  // namespace Tessarin
