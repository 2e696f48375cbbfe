#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/LeaderboardsController.h"
#include "Data/Player/UserDataController.h"
#include "GameData/GameContent.h"
#include "State/Navigation/GoToController.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "View/Events/EventLeagueLeaderboardTab.h"
#include "View/Events/EventView.h"
#include "engine/device/Clock.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// The player looks at the live events, at noon before the storm ends and the tide begins. That is every other week.
class EventHubTest : public SessionTest {
 protected:
  static constexpr const char* kStorm = "Leaderboard_Storm";

  void SetUp() override {
    constexpr double fortnight = 1'209'600;
    const double untilThen =
        std::fmod((DateTime::utc(2126, 1, 13, 12) - Clock::utcNow()).totalSeconds(), fortnight);
    backend.advanceClock(Duration::fromSeconds(untilThen));
    SessionTest::SetUp();
    wait(2);
  }
  static EventView& view() { return *services().sessionUI->FindView<EventView>(); }
  Result openEvents() {
    if (Result pressed = press("hub_events"); !pressed) return pressed;
    return waitUntil([] { return view().GetState() == Aldoran::UI::ViewState::Opened; });
  }
  Result closeTab() {
    wait(1);
    pressBackKey();
    return waitUntil([] { return !shows("event_storm_desc"); }, 3);
  }
  void score(int points) {
    backend.give(userId(), {{"leaderboard", points, kStorm}});
    relaunch();
    ASSERT_TRUE(playToTheEnd());
    wait(2);
  }
};

TEST_F(EventHubTest, TheBackKeyLeadsOutOfTheEventsStepByStep) {
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(waitUntil([] { return shows("event_storm_desc"); }, 5)) << "a new event explains itself";
  wait(1);
  savePicture("Events");
  ASSERT_TRUE(closeTab());
  EXPECT_TRUE(view().IsOpen());
  wait(1);
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return !view().IsOpen(); }, 5));
  ASSERT_TRUE(openEvents());
  wait(2);
  EXPECT_FALSE(shows("event_storm_desc")) << "but only once";
}

TEST_F(EventHubTest, AnotherEventOfTheListBecomesTheSelectedOne) {
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(waitUntil([] { return shows("event_storm_desc"); }, 5));
  ASSERT_TRUE(closeTab());
  ASSERT_TRUE(press("event_tide_name"));
  ASSERT_TRUE(waitUntil([] { return shows("event_tide_desc"); }, 5));
  wait(1);
  pressBackKey();
  wait(1);
  EXPECT_FALSE(shows("events_ranking")) << "it has not begun";
  EXPECT_TRUE(press("event_storm_name"));
}

TEST_F(EventHubTest, APlayerWhoHasScoredSeesHisLeagueAndTheOthers) {
  score(40'000);
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(press("events_ranking"));
  const auto& scores = services().userDataController->GetLeaderboardsController().GetLeaderboards();
  ASSERT_TRUE(waitUntil([&] { return scores.contains(kStorm); }, 10));
  ASSERT_TRUE(scores.at(kStorm)->ScoreByUserId.contains(userId()));
  const int league = scores.at(kStorm)->ScoreByUserId.at(userId()).leagueIndex;
  const auto leagueName = [](int league) {
    return format("Leaderboard_BossEvent_LeagueName_{0}_name", league + 1);
  };
  ASSERT_TRUE(waitUntil([&] { return shows(leagueName(league)); }, 5));
  wait(1);
  savePicture("EventRanking");

  ASSERT_TRUE(press("leagues_title"));
  ASSERT_TRUE(waitUntil([&] { return shows(leagueName(2)); }, 5));
  wait(1);
  savePicture("Leagues");
  const int other = league == 2 ? 1 : 2;
  ASSERT_TRUE(press(leagueName(other)));
  ASSERT_TRUE(
      waitUntil([&] { return view().GetLeagueLeaderboardTab().GetCurrentLeagueIndex() == other; }, 10));
  EXPECT_TRUE(press("leagues_mine"));
  EXPECT_EQ(view().GetLeagueLeaderboardTab().GetCurrentLeagueIndex(), league);
}

}  // namespace
}  // namespace Tessarin
