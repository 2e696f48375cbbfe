/*
 * Plays the live events by touch and back key against a simulated backend whose clock the tests
 * move. The fixture starts each session with the storm running, while the tide begins about half a
 * day later and lasts about a week. A test usually prepares the player's record in the backend,
 * relaunches so that the game learns of it, and then checks both the screen and the record. The
 * two clocks matter: passTime is used where the game should notice the time, while
 * backend.advanceClock needs a relaunch before the game knows.
 */
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/LeaderboardsController.h"
#include "Data/Player/MessageDataController.h"
#include "Data/Player/UserDataController.h"
#include "Game/Missions/Room/Exit.h"
#include "GameData/GameContent.h"
#include "State/Mission/MissionCompletedState.h"
#include "State/Mission/MissionState.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/MissionSetup/StandardMissionSetupState.h"
#include "State/Navigation/GoToController.h"
#include "State/WorldMap/GameplayState.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Events/EventLeagueLeaderboardTab.h"
#include "View/Events/EventView.h"
#include "View/Events/LeaguesPopup.h"
#include "View/Rewards/RewardDetailWidget.h"
#include "View/Shop/EventShopButtonWidget.h"
#include "backend/game/Deed.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "engine/device/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/services/LocalNotifications.h"
#include "engine/services/Phone.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "player/Screen.h"
#include "support/BossHunt.h"
#include "support/MapHeader.h"
#include "support/MapNodes.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/StormWeek.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// The player looks at the live events.
class EventHubTest : public SessionTest {
 protected:
  static constexpr const char* kStorm = "Leaderboard_Storm";

  void SetUp() override {
    // The clock has to be moved before the session is set up, so that the game finds the storm
    // already running.
    advanceToTheStorm(backend);
    SessionTest::SetUp();
    wait(2);
  }
  static EventView& view() { return *services().sessionUI->FindView<EventView>(); }
  // Hands on the failed press as it is, so that the test reports the button and not a wait that
  // ran out.
  Result openEvents() {
    if (Result pressed = press("hub_events"); !pressed) return pressed;
    return waitUntil([] { return view().GetState() == Aldoran::UI::ViewState::Opened; });
  }
  // Waits only for the storm's description to go. With another tab open that is true at once, so
  // such tests press the key themselves and wait for their own text.
  Result closeTab() {
    wait(1);
    pressBackKey();
    return waitUntil([] { return !shows("event_storm_desc"); }, 3);
  }
  // Each tab is known by a text of its own. Any name but the two listed counts as the ranking, so
  // a misspelt tab is not noticed.
  static bool showsPanel(std::string_view tab) {
    return shows(tab == "events_info"    ? "event_storm_desc"
                 : tab == "events_goals" ? "events_claimAll"
                                         : "leagues_title");
  }
  static void expectPrices() {
    const auto offers = Scenes::findAll<EventShopButtonWidget>();
    // Without this check a shop with no buttons at all would pass, since the loop would have
    // nothing to look at.
    EXPECT_FALSE(offers.empty());
    for (const EventShopButtonWidget* each : offers)
      EXPECT_FALSE(player::Screen::textsOf(each->object()).empty()) << "a button without a price";
  }
  // Leaves through the first offer and comes back by the back key. A failed ASSERT ends only this
  // helper, so callers wrap it in ASSERT_NO_FATAL_FAILURE to stop as well.
  void visitTheShop() {
    wait(1);
    const auto offers = player::Screen::findWidgets<EventShopButtonWidget>();
    ASSERT_FALSE(offers.empty());
    tapAt(offers[0]);
    ASSERT_TRUE(waitUntil([] { return !view().IsOpen(); }, 5));
    wait(2);
    pressBackKey();
    ASSERT_TRUE(waitUntil([] { return view().IsOpen(); }, 5));
  }
  // The points are given in the backend, and the game reads them only at its next launch. Whatever
  // else was changed in the player's record before this call arrives with them.
  void score(int points) {
    backend.give(userId(), {{"leaderboard", points, kStorm}});
    relaunch();
    ASSERT_TRUE(playToTheEnd());
    wait(2);
  }
  // The harbour mission has to be won first, as it opens the events' missions. It needs no launch
  // of its own because the one in score() follows.
  void beginTheFightWithPoints() {
    backend.withPlayer(userId(), [](backend::game::Player& player) {
      backend::game::markAsWon(player, "Mission_Harbour_01");
    });
    score(200'000);
    services().goToController->GoToLocation(
        {.location = "StandardMissionSetup", .focus = "Mission_Storm_01"});
    ASSERT_TRUE(press("btn_Play"));
    ASSERT_TRUE(playUntil([] { return isIn<PlayingMissionState>(); }));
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
  // Long enough for the explanation to come up if it were going to.
  wait(2);
  EXPECT_FALSE(shows("event_storm_desc")) << "but only once";
}

TEST_F(EventHubTest, WhoWantsTheRankingAtOnceGetsItThoughTheEventExplainsItself) {
  ASSERT_TRUE(openEvents());
  // Pressed right after the opening, before the explanation has had its turn. The wait then shows
  // that it doesn't push itself in front later.
  ASSERT_TRUE(press("events_ranking"));
  wait(3);
  EXPECT_FALSE(shows("event_storm_desc"));
}

TEST_F(EventHubTest, AnEventThatIsOverOffersNoFight) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::markAsWon(player, "Mission_Harbour_01");
  });
  // Fetching is enough here. The mission is opened by a link, so no fresh launch is needed.
  fetchPlayerData();
  services().goToController->GoToLocation({.location = "StandardMissionSetup", .focus = "Mission_Storm_01"});
  ASSERT_TRUE(waitUntil([] { return isIn<StandardMissionSetupState>(); }));
  wait(1);
  // Looked up while the event still runs, since the button may be gone or renamed afterwards. The
  // tap then goes to the place where it was.
  const auto freeAttempt = player::Screen::findButton(
      services().localizationProvider->GetText("dailySupply_Purchase_Attempt_title", {2, 2}));
  ASSERT_TRUE(freeAttempt);
  // 12 hours and 100 seconds, which is just past the end of the storm.
  passTime(43'300);
  wait(1);
  savePicture("FightOfThePast");
  tapAt(*freeAttempt);
  wait(3);
  EXPECT_TRUE(isIn<StandardMissionSetupState>());
  // Staying on the screen is not enough: no purchase may have been sent either.
  EXPECT_EQ(timesAsked("POST /store/purchaseOffer/Offer_Storm_Free_Attempt"), 0);
}

TEST_F(EventHubTest, TheSwordOnTheMapLeadsToTheRankingAndOnToTheFight) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::markAsWon(player, "Mission_Harbour_01");
  });
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  // The ranking can't be fetched in this test, which shows that the way to the fight doesn't
  // depend on it.
  answerInstead({{"/leaderboard/getScores", {.status = 500}}});
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(press("btn_Close"));  // Of the popup that tells of the failure. The fight is open all the same.
  ASSERT_TRUE(closeTab());
  wait(1);
  savePicture("EventMap");
  tapNode("Mission_Storm_01");
  ASSERT_TRUE(waitUntil([] { return shows("leagues_play"); }, 3));
  wait(1);
  savePicture("RankingBeforeTheFight");
  ASSERT_TRUE(press("leagues_play"));
  ASSERT_TRUE(waitUntil([] { return isIn<StandardMissionSetupState>(); }, 5));
  wait(1);
  // Back from the setup leads to the ranking it was opened from, not to the bare map.
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }, 5));
  EXPECT_TRUE(waitUntil([] { return shows("leagues_play"); }, 5)) << "it is still open";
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
  // A minute gives a countdown on the node time to appear and to change, if there were one.
  passTime(60);
  wait(1);
  EXPECT_EQ(player::Screen::textsOf(getNode("Mission_Tide_01").object()), std::vector<std::string>{"0"})
      << "nor does it count the time until its next mission";
  EXPECT_TRUE(press("event_storm_name"));
}

TEST_F(EventHubTest, TheShopOfAnEventShowsItsPricesAsSoonAsItHasBegun) {
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(closeTab());
  // Here the event begins before it is selected. The next test selects it first and lets it begin
  // while it is on screen, so the prices must also come without a new selection.
  passTime(43'300);
  ASSERT_TRUE(press("event_tide_name"));
  wait(1);
  savePicture("ShopOfANewEvent");
  expectPrices();
}

TEST_F(EventHubTest, TheShopShowsItsPricesAlsoWhenThePlayerHasWaitedForTheEvent) {
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(closeTab());
  ASSERT_TRUE(press("event_tide_name"));
  passTime(43'300);
  wait(1);
  expectPrices();
}

TEST_F(EventHubTest, TheDroneHuntHasAFightOfItsOwn) {
  // The hunt needs both: the level of the sanctuary and the mark that a boss was defeated. They
  // are set in the backend and reach the game with the relaunch.
  backend.give(userId(), {{"level", 2, "Sanctuary"}});
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.events["Event_Hunt"].wasTriggered = true;  // He has defeated a boss.
  });
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  services().goToController->GoToLocation({.location = "MissionSelection", .focus = "Event_Hunt"});
  ASSERT_TRUE(waitUntil([] { return findNode("Mission_Hunt_01") != nullptr; }, 10));
  wait(2);
  savePicture("DroneHunt");
  pressBackKey();
  wait(2);
  savePicture("DroneHuntIsle");
  EXPECT_EQ(shownInHeader("Stamina"), "50") << "what its mission costs";
  tapNode("Mission_Hunt_01");
  ASSERT_TRUE(waitUntil([] { return isIn<StandardMissionSetupState>(); }, 5));
  wait(1);
  savePicture("DroneHuntMission");
}

TEST_F(EventHubTest, APlayerWhoHasScoredSeesHisLeagueAndTheOthers) {
  score(40'000);
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(press("events_ranking"));
  // A reference to the live collection, so the wait below sees the ranking arrive.
  const auto& scores = services().userDataController->GetLeaderboardsController().GetLeaderboards();
  ASSERT_TRUE(waitUntil([&] { return scores.contains(kStorm); }, 10));
  ASSERT_TRUE(scores.at(kStorm)->ScoreByUserId.contains(userId()));
  const int league = scores.at(kStorm)->ScoreByUserId.at(userId()).leagueIndex;
  // The index counts from 0 and the name from 1, so index 2 is shown as "..._3_name".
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
  // Picks a league that is surely not his own: 2, or 1 if he is in 2.
  const int other = league == 2 ? 1 : 2;
  ASSERT_TRUE(press(leagueName(other)));
  ASSERT_TRUE(
      waitUntil([&] { return view().GetLeagueLeaderboardTab().GetCurrentLeagueIndex() == other; }, 10));
  EXPECT_TRUE(press("leagues_mine"));
  EXPECT_EQ(view().GetLeagueLeaderboardTab().GetCurrentLeagueIndex(), league);

  ASSERT_TRUE(press("leagues_title"));
  ASSERT_TRUE(waitUntil([&] { return shows(leagueName(other)); }, 5));
  wait(1);
  ASSERT_TRUE(tapToast());
  EXPECT_TRUE(waitUntil([&] { return !shows(leagueName(other)); }, 5)) << "it leads nowhere any more";
}

TEST_F(EventHubTest, ARankingThatCouldNotBeFetchedIsAskedForAgainAtTheNextVisit) {
  score(40'000);
  answerInstead({{"/leaderboard/getScores", {.status = 500}}});
  const auto& scores = services().userDataController->GetLeaderboardsController().GetLeaderboards();
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(press("btn_Close"));  // Of the popup that tells of the failure.
  // The failure must leave no entry behind. Only then does the entry at the end prove that the
  // second visit has asked again.
  EXPECT_FALSE(scores.contains(kStorm));
  intercept({});
  ASSERT_TRUE(closeTab());
  wait(1);
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return !view().IsOpen(); }, 5));
  ASSERT_TRUE(openEvents());
  EXPECT_TRUE(waitUntil([&] { return scores.contains(kStorm); }, 10));
}

TEST_F(EventHubTest, WhoHasNoPlaceYetReadsSoAndCanLookThroughAllRewards) {
  // A day later the storm is over and the tide runs, for which he has no points yet.
  passTime(86'400);
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(waitUntil([] { return shows("event_tide_desc"); }, 5));
  ASSERT_TRUE(press("events_ranking"));
  ASSERT_TRUE(waitUntil([] { return shows("leaderboard_noPlace"); }, 10));
  wait(1);
  savePicture("RankingWithoutPlace");
  EXPECT_TRUE(shows("Leaderboard_Tide_points"));
  ASSERT_TRUE(press("leaderboard_allTiers"));
  wait(1);
  savePicture("RewardsByPlace");
  EXPECT_TRUE(player::Screen::shows("Top 1"));
  const auto rows = player::Screen::findWidgets<RewardDetailWidget>();
  ASSERT_FALSE(rows.empty());
  // Moves the list by 500 to bring the lower rows into sight.
  drag(rows[0], rows[0] + Vec2{0, 500});
  wait(1);
  savePicture("RewardsByPlaceBelow");
  EXPECT_TRUE(player::Screen::shows("Top 50%"));
}

TEST_F(EventHubTest, AnAchievementOfTheEventIsClaimedOnce) {
  // Asks anew at each call, so it gives the number before and after the claim.
  const auto tokens = [this] { return ownedOf("StormToken"); };
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    // Reports the finished mission straight to the backend, which fulfils the goal without a
    // fight.
    backend::game::report(player, {"missionFinished", {{"missionId", "Mission_Storm_01"}}});
  });
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  const int tokensBefore = tokens();
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(closeTab());
  ASSERT_TRUE(press("events_goals"));
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(press("btn_Collect"));
  EXPECT_EQ(tokens(), tokensBefore + 20);
  // The tokens are owned at once, but the header may take a while to show them, so only the header
  // is waited for.
  EXPECT_TRUE(waitUntil([&] { return shownInHeader("StormToken") == std::to_string(tokens()); }, 10))
      << shownInHeader("StormToken");
  savePicture("EventGoals");
  EXPECT_FALSE(shows("btn_Claim"));
  pressBackKey();
  wait(1);
  EXPECT_TRUE(view().IsOpen()) << "it has closed the tab";
  EXPECT_TRUE(press("events_info"));
}

TEST_F(EventHubTest, AGoalThatIsClaimedAfterTheEndComesAsAMessage) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::report(player, {"missionFinished", {{"missionId", "Mission_Storm_01"}}});
  });
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  const int tokensBefore = ownedOf("StormToken");
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(closeTab());
  ASSERT_TRUE(press("events_goals"));
  wait(1);
  // The game still believes that the event runs and offers the claim. The backend knows better and
  // sends the reward as a message, so the tokens must not change yet.
  backend.advanceClock(Duration::fromSeconds(43'300));  // The game has not heard of it.
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(waitUntil([] { return shows("events_goalIsInMessages"); }, 5));
  wait(1);
  savePicture("GoalIsInMessages");
  ASSERT_TRUE(press("btn_OK"));
  EXPECT_TRUE(waitUntil([] { return !shows("btn_Claim"); }, 5));
  EXPECT_EQ(ownedOf("StormToken"), tokensBefore);
  // The reward must not be lost: a letter has to stand for it.
  const auto& letters = services().userDataController->GetMessageDataController().GetAllMessages();
  EXPECT_TRUE(std::ranges::any_of(letters, [](const auto& letter) {
    return letter->GetData().message.title == "inbox_achievement_title";
  }));
}

TEST_F(EventHubTest, AnEventThatEndsWhileItsGoalsAreOpenOffersNothingMore) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::markAsWon(player, "Mission_Harbour_01");
    backend::game::report(player, {"missionFinished", {{"missionId", "Mission_Storm_01"}}});
  });
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(closeTab());
  ASSERT_TRUE(press("events_goals"));
  ASSERT_TRUE(waitUntil([] { return shows("btn_Claim"); }, 5));
  // The time passes while the goals are on screen, so the open tab has to react by itself. The
  // claim was still offered a moment ago.
  passTime(43'300);
  ASSERT_TRUE(waitUntil([] { return shows("event_storm_ended"); }, 10));
  wait(1);
  ASSERT_TRUE(press("events_goals"));
  wait(2);
  EXPECT_FALSE(shows("btn_Claim"));
  savePicture("GoalsOfThePast");
  EXPECT_FALSE(shows("challenges_go"));
  EXPECT_TRUE(shows("tle_ended_desc"));
  ASSERT_TRUE(press("events_ranking"));
  ASSERT_TRUE(waitUntil([] { return shows("leaderboard_notRanked_over"); }, 5));
  wait(1);
  savePicture("RankingOfThePast");
  pressBackKey();
  wait(2);
  // The mission stays on the map, but a tap now only explains why it is closed.
  tapNode("Mission_Storm_01");
  EXPECT_TRUE(waitUntil([] { return shows("lockedRequirement_event_over"); }, 3));
  wait(0.5f);
  savePicture("EventOfThePast");
}

TEST_F(EventHubTest, TheMapShowsTheIslandOfTheTideAlsoWhenItIsOver) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::markAsWon(player, "Mission_Harbour_01");
  });
  // The tide begins after about 12 hours and lasts a week, so it ends after about seven and a half
  // days. Eight days are past that.
  backend.advanceClock(Duration::fromDays(8));
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(closeTab());
  ASSERT_TRUE(press("event_tide_name"));
  wait(1);
  pressBackKey();
  wait(2);
  savePicture("TideOfThePast");
  const Node& tide = getNode("Mission_Tide_01");
  // The map goes to the island although nothing there can be played.
  EXPECT_TRUE(tide.IsFocused());
  EXPECT_EQ(tide.GetNodeState(), Node::State::Locked);
}

TEST_F(EventHubTest, AMissionIsClosedWhenItsEventEndsWhileThePlayerIsInAMenu) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::markAsWon(player, "Mission_Harbour_01");
  });
  // After 43'000 seconds the storm still runs, and the 300 that pass later in the shop bring it to
  // 43'300, past its end. The first check of the node proves that it was open before.
  backend.advanceClock(Duration::fromSeconds(43'000));
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(closeTab());
  EXPECT_EQ(getNode("Mission_Storm_01").GetNodeState(), Node::State::Unlocked);
  // The shop closes the events, so the end falls into a time when their screen isn't there to
  // notice it. The state has to be worked out again on return.
  machine().SetTargetContext(ContextType::Shop);
  ASSERT_TRUE(waitUntil([] { return !view().IsOpen(); }, 5));
  wait(1);
  passTime(300);
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return view().IsOpen(); }, 5));
  wait(1);  // The map opens after its screen.
  EXPECT_EQ(getNode("Mission_Storm_01").GetNodeState(), Node::State::Locked);
}

TEST_F(EventHubTest, ALinkToAnAchievementOpensItsTabAlsoInANewEvent) {
  services().goToController->GoToLocation({.location = "MissionSelection", .focus = "Achievement_Storm"});
  ASSERT_TRUE(waitUntil([] { return shows("events_claimAll"); }, 5));
  // In a new event the explanation would open by itself. The wait shows that it doesn't replace
  // the tab the link asked for, and the press below that it can still be read.
  wait(3);
  EXPECT_TRUE(shows("events_claimAll"));
  EXPECT_FALSE(shows("event_storm_desc"));
  ASSERT_TRUE(press("events_info"));
  EXPECT_TRUE(waitUntil([] { return shows("event_storm_desc"); }, 5));
}

TEST_F(EventHubTest, ANotificationLeadsToTheEventThatItTellsOf) {
  auto& notifications = phone<LocalNotifications>();
  // The channel has to be known before a notification is scheduled on it.
  notifications.registerChannel({.id = "News"});
  notifications.schedule(7, {.data = R"({"location": "Event", "focus": "Event_Tide"})", .channelId = "News"});
  wait(0.1);
  // Opened before the game has reached its map. The link in the data has to be kept until the
  // events can be shown.
  notifications.open(7);
  enter<GameplayState>();
  EXPECT_TRUE(waitUntil([] { return shows("event_tide_desc"); }, 10));
}

TEST_F(EventHubTest, WhoCanNotPlayAnEventYetReadsWhatToDoFirst) {
  backend.advanceClock(Duration::fromDays(1));
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  // The tide runs after a day, but the harbour mission has not been won. The event may be read
  // about, though its mission only names what is required.
  services().goToController->GoToLocation({.location = "Event", .focus = "Event_Tide"});
  ASSERT_TRUE(waitUntil([] { return shows("event_tide_desc"); }, 5));
  wait(1);
  pressBackKey();
  wait(2);
  tapNode("Mission_Tide_01");
  EXPECT_TRUE(waitUntil([] { return shows("requirement_event"); }, 2));
  savePicture("LockedEvent");
  EXPECT_FALSE(isIn<StandardMissionSetupState>());
}

// The tide's mission can be won three times in each period of eight hours, the daily one once a day.
TEST_F(EventHubTest, AMissionThatIsUsedUpIsOnlySelected) {
  backend.advanceClock(Duration::fromDays(1));
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::markAsWon(player, "Mission_Harbour_01");
    backend::game::markAsWon(player, "Mission_Daily");
    // Three wins use up the tide's mission for the current period, one is enough for the daily
    // one.
    for (int i = 0; i < 3; ++i) backend::game::markAsWon(player, "Mission_Tide_01");
  });
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  tapNode("Mission_Daily");
  // Long enough for the setup screen to open if the tap led there. The node must only become
  // selected.
  wait(5);
  EXPECT_TRUE(getNode("Mission_Daily").IsSelected());
  savePicture("DailyMissionIsUsedUp");
  ASSERT_TRUE(press("hub_shop"));
  wait(2);
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }, 5));
  EXPECT_TRUE(waitUntil([] { return !getNode("Mission_Daily").IsSelected(); }, 5));
  const Vec2 daily = middleOf(getNode("Mission_Daily").object().findBelow<Button>()->object());
  // (960, 540) is the middle of the screen. The selection itself is gone after the return, but the
  // map must still be within 100 of where it was.
  EXPECT_LT((daily - Vec2(960, 540)).length(), 100) << "the map looks at what he had selected";

  services().goToController->GoToLocation({.location = "MissionSelection", .focus = "Mission_Tide_01"});
  wait(2);
  ASSERT_TRUE(press("events_goals"));
  wait(1);
  EXPECT_TRUE(shows("events_claimAll"));
  EXPECT_TRUE(shows("challenges_go")) << "the event goes on";
  pressBackKey();
  wait(1);
  tapNode("Mission_Tide_01");
  wait(2);
  savePicture("EventMissionIsUsedUp");
  EXPECT_FALSE(Ref(getNode("Mission_Tide_01").object().findChild("Focus"))->active())
      << "only what he can play is lit";
  EXPECT_FALSE(isIn<StandardMissionSetupState>());
}

TEST_F(EventHubTest, ALinkToTheMapLeadsOutOfTheEvents) {
  // Three ways out: straight to the map, to the newest mission, and to the inbox with the map
  // after it. The last one has the events covered by another screen when the map is asked for.
  const GoToData inbox{.location = "Inbox"}, map{.location = "WorldMap"};
  const GoToData newest{.location = "MissionSelection", .focus = "Latest"};
  for (const auto& way : {std::vector{map}, {newest}, {inbox, map}}) {
    ASSERT_TRUE(openEvents());
    for (const GoToData& place : way) {
      wait(2);
      services().goToController->GoToLocation(place);
    }
    EXPECT_TRUE(waitUntil([] { return !view().IsOpen() && findNode("Mission_Harbour_01"); }, 5));
    // The next round opens the events again from the map, so the map has to settle first.
    wait(2);
  }
}

// By touches, but for the fight.
TEST_F(EventHubTest, ABossFightRaisesThePlayerIntoTheNextLeague) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::markAsWon(player, "Mission_Harbour_01");
  });
  score(200'000);
  ASSERT_TRUE(openEvents());
  ASSERT_TRUE(closeTab());
  ASSERT_TRUE(press("events_ranking"));
  const auto& leaderboards = services().userDataController->GetLeaderboardsController().GetLeaderboards();
  ASSERT_TRUE(waitUntil([&] { return leaderboards.contains(kStorm); }, 10));
  // A copy, because the entry in the live collection changes after the fight and there would be
  // nothing left to compare with.
  const LeaderboardScore before = leaderboards.at(kStorm)->ScoreByUserId.at(userId());
  ASSERT_EQ(before.leagueIndex, 1);

  ASSERT_TRUE(press("leagues_play"));
  ASSERT_TRUE(press("btn_Play"));
  const auto isPromoted = [] {
    const auto* popup = services().sessionUI->FindView<LeagueIncreasePopup>();
    return popup && popup->IsOpen();
  };
  ASSERT_TRUE(playUntil(
      [&] {
        // Called again at each step while the fight lasts, and left out on the screens between,
        // where there is no mission to take the helper from.
        if (isIn<PlayingMissionState>()) huntBoss(*machine().GetState<MissionState>()->GetMissionHelper());
        return isPromoted();
      },
      400));
  wait(1);
  savePicture("NextLeague");
  ASSERT_TRUE(press("btn_Continue"));
  ASSERT_TRUE(waitUntil(
      [] { return isIn<MissionSelectionState>() && shows("Leaderboard_BossEvent_LeagueName_1_name"); }, 60))
      << "the ranking opens by itself";
  const LeaderboardScore& now = leaderboards.at(kStorm)->ScoreByUserId.at(userId());
  // A lower index is a higher league, so he goes from 1 to 0. The rank falls likewise, as the
  // first place is the best.
  EXPECT_EQ(now.leagueIndex, 0);
  EXPECT_LT(now.rank, before.rank);
  wait(2);
  savePicture("EventRankingAfterTheFight");

  // From the goals and from the information the shop returns to the tab it was opened from.
  // Switching to the ranking afterwards shows that the restored tab doesn't hold on to its place.
  for (const char* tab : {"events_goals", "events_info"}) {
    ASSERT_TRUE(press(tab));
    ASSERT_NO_FATAL_FAILURE(visitTheShop());
    EXPECT_TRUE(waitUntil([tab] { return showsPanel(tab); }, 5)) << tab << " is still open";
    ASSERT_TRUE(press("events_ranking"));
    EXPECT_TRUE(waitUntil([] { return showsPanel("events_ranking"); }, 5)) << "and another one opens";
  }
  ASSERT_NO_FATAL_FAILURE(visitTheShop());
  wait(1);
  pressBackKey();
  // This time the ranking is closed before the shop is visited, and it must still be open on
  // return.
  ASSERT_TRUE(waitUntil([] { return !showsPanel("events_ranking"); }, 3));
  ASSERT_NO_FATAL_FAILURE(visitTheShop());
  EXPECT_TRUE(waitUntil([] { return showsPanel("events_ranking"); }, 5)) << "it opens at each return";
}

TEST_F(EventHubTest, AFightThatIsWonSoonAfterTheEndCounts) {
  ASSERT_NO_FATAL_FAILURE(beginTheFightWithPoints());
  // The fight began before the end and is won only shortly after it, so its points are still
  // accepted. The test with a whole day in between shows the other side.
  passTime(43'300);
  bool isDenied = false;
  ASSERT_TRUE(playUntil(
      [&] {
        if (isIn<PlayingMissionState>()) huntBoss(*machine().GetState<MissionState>()->GetMissionHelper());
        // Gathered over all steps, since the message could come and go before the last one.
        isDenied |= shows("missionEnd_eventOver_title");
        return isIn<MissionSelectionState>();
      },
      400));
  EXPECT_FALSE(isDenied);
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    // More than the 200'000 he began with, so the points of this fight were added even though the
    // event is over.
    EXPECT_GT(player.record.scores.at(kStorm), 200'000);
    EXPECT_TRUE(player.record.events.at("Event_Storm").isSettled);
  });
}

TEST_F(EventHubTest, AMissionThatGoesWithItsEventIsFinishedAndCounts) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::markAsWon(player, "Mission_Harbour_01");
  });
  passTime(43'300);  // Spring tide has begun.
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  services().goToController->GoToLocation({.location = "StandardMissionSetup", .focus = "Mission_Tide_01"});
  ASSERT_TRUE(press("btn_Play"));
  ASSERT_TRUE(playUntil([] { return isIn<PlayingMissionState>(); }));
  // A week less a minute, on top of the 43'300 seconds from before: 648'040 in all. The mission
  // was begun inside the event and is finished outside it.
  passTime(604'800 - 60);  // It has ended.
  fetchPlayerData();
  // Ends the mission at once instead of playing it, as only the result counts here.
  machine().GetState<MissionState>()->GetMissionHelper()->GetExitController()->TriggerExit(
      /*forceExit=*/true);
  ASSERT_TRUE(waitUntil([] { return isIn<MissionCompletedState>(); }));
  ASSERT_TRUE(playUntil([] { return isIn<MissionSelectionState>(); }, 60));
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    // He had no points for the tide before, so the whole sum comes from this one mission.
    EXPECT_EQ(player.record.scores.at("Leaderboard_Tide"), 10'000);
  });
}

TEST_F(EventHubTest, WhoLeavesHisFightBeforeItsReportStillSeesWhatItHasBrought) {
  ASSERT_NO_FATAL_FAILURE(beginTheFightWithPoints());
  // Starts the evacuation directly, without a boss fight. The second that follows lets the result
  // get on its way before the game is killed, but he doesn't see the report.
  machine()
      .GetState<MissionState>()
      ->GetMissionHelper()
      ->GetCharactersController()
      ->GetHero()
      ->OnEvacuationStarted();
  wait(1);
  backend.withPlayer(userId(), [](backend::game::Player& player) { player.record.name = "Plim#1234"; });
  kill();
  launch();
  // The rewards wait in the device's store until they are shown. They have to be read before the
  // message comes, which is why the test stops as soon as they are there.
  const auto keptRewards = [] { return KeyValueStoreUtils::GetString("UnseenRewards_Victory", {}); };
  ASSERT_TRUE(playUntil([&] { return isIn<WorldMapState>() && !keptRewards().empty(); }));
  const std::string rewards(keptRewards().view());
  EXPECT_NE(rewards.find("StormToken"), std::string::npos) << rewards;
  // The points went to the ranking already. Only things such as the tokens may be listed as
  // rewards.
  EXPECT_EQ(rewards.find("leaderboard"), std::string::npos) << "points are nothing to collect";
  ASSERT_TRUE(playUntil([] { return shows("generic_Reward_Unseen_desc"); }));
  wait(2);
  savePicture("FightUntoldRewards");
}

TEST_F(EventHubTest, WhenTheEventEndsDuringItsFightTheResultsSayThatThePointsDoNotCount) {
  ASSERT_NO_FATAL_FAILURE(beginTheFightWithPoints());
  // A whole day, where 43'300 seconds would still be accepted. The fight can be finished, but the
  // results have to say that its points came too late.
  passTime(86'400);
  ASSERT_TRUE(playUntil(
      [&] {
        if (isIn<PlayingMissionState>()) huntBoss(*machine().GetState<MissionState>()->GetMissionHelper());
        return shows("missionEnd_eventOver_title");
      },
      400));
  wait(1);
  savePicture("EventOverAfterTheFight");
  ASSERT_TRUE(press("btn_OK"));
  // The message must not block the way: once it is confirmed, the game goes on to the map as
  // usual.
  EXPECT_TRUE(playUntil([] { return isIn<MissionSelectionState>(); }, 60));
}

}  // namespace
}  // namespace Tessarin
