/*
 * Checks that a tap on a second tab is obeyed while the page still changes after a first one.
 * Every round starts from the info tab, then taps goals and ranking with a delay between zero and
 * 0.6 s.
 */
#include "player/Screen.h"
#include "support/SessionTest.h"
#include "support/StormWeek.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// The player knows the events' tabs and doesn't wait for them.
class QuickTapsTest : public SessionTest {
 protected:
  void SetUp() override {
    advanceToTheStorm(backend);
    SessionTest::SetUp();
    wait(2);
    ASSERT_TRUE(press("hub_events"));
    wait(2);
  }
  static Vec2 placeOf(std::string_view key) {
    return player::Screen::findButton(player::Screen::wording(key)).value_or(Vec2{});
  }
};

TEST_F(QuickTapsTest, ATapOnAnotherTabCountsWhileThePageIsStillChanging) {
  for (const double delay : {0.0, 0.1, 0.2, 0.3, 0.4, 0.6}) {
    tapAt(placeOf("events_info"));
    wait(1.5);
    // Both places are read before the first tap, so no lookup depends on the changing page.
    const Vec2 goals = placeOf("events_goals"), ranking = placeOf("events_ranking");
    tapAt(goals);
    if (delay > 0) wait(delay);
    tapAt(ranking);
    wait(1.5);
    EXPECT_TRUE(shows("leaderboard_notRanked")) << delay << " s after the first tap";
  }
}

}  // namespace
}  // namespace Tessarin
