/*
 * Plays the program from launch to the world map, with good, bad and missing networks and with
 * reboots on the way, and compares the states entered and the requests sent with expected ones.
 * The expectations are short lists that the tests join with operator+, so a stretch shared by
 * several roads is written down once. sentRequests() first brings the recorded requests into an
 * order that can be compared. relaunch() stands for a later start on the same device,
 * forceReboot() for a new session within the running program.
 */
#include "State/Mission/PlayingMissionState.h"
#include "engine/canvas/Pointers.h"
#include "engine/device/Preferences.h"
#include "engine/text/Unicode.h"
#include "player/Screen.h"
#include "support/GameTest.h"

// The whole way from the start of the program to the world map, as a player lives it.
namespace Tessarin {
namespace {

using Names = std::vector<std::string>;

Names operator+(Names first, const Names& second) {
  first.insert(first.end(), second.begin(), second.end());
  return first;
}

const Names toTheLogin{"RootState", "BootState", "LocalConsentState", "VantorLoginState"};
const Names intoTheGame{"LoadingState", "LoadingDoneState", "GameplayState"};
// Uses intoTheGame, so it has to stand below it: such constants are initialised from top to bottom
// within one file.
const Names throughTheTutorial =
    Names{"VantorAnonymousState", "AnonymousUpdateDataState", "SetupLocalizationState"} + intoTheGame +
    Names{"LaunchFTUEMissionState", "LocalConsentState", "VantorLoginState"};
const Names withAnAccount{"VantorLoggedInState", "UpdateDataState", "SetupLocalizationState",
                          "MandatoryConsentState", "FetchConsentState"};
const Names toTheEnd = Names{"MandatoryAppUpdateCheckState"} + intoTheGame +
                       Names{"WorldMapState",
                             "WorldMapTransitionState",
                             "OptionalAppUpdateCheckState",
                             "OptionalAppUpdateCheckDoneState",
                             "MainMenuState",
                             "IdleState",
                             "MissionSelectionState"};

const Names askForVersions{"GET /config/VER_"};
const Names checkContent{"GET /utils/contentVersion/version"};
const Names afterTheLogin{"GET /version",
                          "GET /me",
                          "GET /utils/contentVersion/version",
                          "GET /config/useDDNASegmentationRoute/raw",
                          "POST /segmentation/triggers/contentModifiers",
                          "GET /consent/mandatory_gdpr"};
const Names loadThePlayer{"GET /config/VER_ANDROID", "GET /players/{id}/playerstates/FTUE",
                          "POST /player/fullData"};
// Holds "{id}" where the address has the player's id; sentRequests() puts the same mark into the
// real requests.
const std::string externalIds = "/players/{id}/splinteredstates/thirdpartyIds/objects/thirdpartyIds";
// These go out side by side, so the server may get them in any order.
const Names whileTheGameBegins{"GET /challenges/getAllAchievements",
                               "GET /feature/status",
                               "GET " + externalIds,
                               "GET /store/getAllOffers",
                               "GET /store/premium/attempts",
                               "POST /challenges/getAllDailyObjectives",
                               "POST /dailyMission/getDailyMission",
                               "POST /events/getEventData",
                               "POST /inbox/getAllMessages",
                               "POST /welcomeBack/verifyExpiredCalendars"};
// When it has loaded, the map looks for a newer application and for other content.
const Names beforeTheMapOpens{"GET /config/VER_ANDROID", "GET /config/useDDNASegmentationRoute/raw",
                              "POST /segmentation/triggers/contentModifiers", "POST /inbox/getAllMessages"};

class StartUpRoadTest : public GameTest {
 protected:
  static void useAnotherDevice() { Device::facts().persistentFolder += "+"; }

  // All since the launch. Of those that go out side by side each stands there once, by its name.
  Names sentRequests() {
    wait(2);
    Names all;
    std::set<std::string> sideBySide;
    bool hasAskedForEvents = false;  // In this session.
    const auto settle = [&] {
      // A set gives its names back once each and in alphabetical order. That is why
      // whileTheGameBegins has to be written in that order, and why "PUT " + externalIds is
      // expected right behind it: "PU" sorts after "PO".
      all.insert(all.end(), sideBySide.begin(), sideBySide.end());
      sideBySide.clear();
    };
    for (const std::string& each : requests()) {
      std::string name = replaceAll(each, userId(), "{id}");
      const std::string eventData = "POST /events/getEventData";  // One for each event that can be seen.
      if (name.starts_with(eventData)) name = eventData;
      // The full data is loaded once on each road, so it marks where a new session begins. After a
      // reboot the event data is then expected a second time.
      if (name == "POST /player/fullData") hasAskedForEvents = false;
      // They go out one after the other, so on days with several events the last ones come late.
      if (name == eventData && std::exchange(hasAskedForEvents, true)) continue;
      // For the external ids only the end is compared, so that GET and PUT both count as side by
      // side.
      if (name.ends_with(externalIds) || std::ranges::count(whileTheGameBegins, name) > 0) {
        sideBySide.insert(name);
        continue;
      }
      // Any other request closes the group before it. So "POST /inbox/getAllMessages", which goes
      // out with the group and again after the content modifiers, is listed at both places.
      settle();
      all.push_back(name);
    }
    // The last group has no request behind it to close it. Without this the inbox request at the
    // end of beforeTheMapOpens would be lost.
    settle();
    return all;
  }

  // Nothing is left that would be in the player's way.
  void expectAClearScreen() {
    wait(2);
    EXPECT_TRUE(Pointers::enabled());
    EXPECT_FALSE(player::Screen::findButton(player::Screen::wording("btn_Retry")));
    EXPECT_FALSE(asksForConsent());
  }

  std::ptrdiff_t requestedPictures() const {
    return std::ranges::count_if(documents.requests(), [](const ServerRequest& request) {
      return std::string_view(request.path).ends_with(".png");
    });
  }
  static std::ptrdiff_t keptPictures() {
    const std::filesystem::path folder = Device::facts().persistentFolder + "/SpritesCache";
    // Iterating over a folder that doesn't exist would throw, and there may be none before the
    // first picture is kept.
    if (!exists(folder)) return 0;
    return std::ranges::count_if(std::filesystem::recursive_directory_iterator(folder),
                                 [](const auto& file) { return file.path().extension() == ".png"; });
  }

  // The anonymous ones. Those of an account go in batches.
  std::ptrdiff_t sessionStartEvents() const {
    return std::ranges::count_if(server.requests(), [](const ServerRequest& request) {
      return request.path == "/gameDataAnalytics" &&
             request.body.find("aldoran_session_start") != std::string::npos;
    });
  }
};

TEST_F(StartUpRoadTest, AFirstLaunchPlaysTheTutorialBeforeConsentAndLogin) {
  launch();
  ASSERT_TRUE(waitUntil(&asksForConsent));
  // A long stay in front of the question, so that a request sent without his answer would show up
  // in the exact comparison that follows.
  wait(30);
  EXPECT_EQ(requests(), askForVersions + checkContent) << "nothing about the player before he has agreed";
  EXPECT_EQ(documents.requests().size(), 13) << "twelve documents and the texts";
  EXPECT_EQ(sessionStartEvents(), 1);

  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(pressed, Names{player::Screen::wording("btn_mandatory_gdpr_consent_continue")});
  EXPECT_EQ(enteredStates,
            toTheLogin + throughTheTutorial + withAnAccount + Names{"WaitForConsentState"} + toTheEnd);
  EXPECT_EQ(sentRequests(), askForVersions + checkContent + checkContent + Names{"POST /auth/login/guest"} +
                                afterTheLogin + Names{"PUT /consent/mandatory_gdpr"} + loadThePlayer +
                                whileTheGameBegins + Names{"PUT " + externalIds} + beforeTheMapOpens);
  EXPECT_EQ(documents.requests().size(), 14) << "only the picture of an event is new";

  const Preferences& stored = Device::preferences();
  // The default of -1 tells a key that was never stored from one stored as 0.
  for (const char* key : {"af_install", "af_complete_registration", "ConsentAccepted_mandatory_gdpr"})
    EXPECT_EQ(stored.getInt(key, -1), 1) << key;
  EXPECT_EQ(stored.getInt("AchievementsRefreshed", -1), 1);
  EXPECT_EQ(stored.getText("Aldoran.Localization.SavedCulture"), "en-US");
  expectAClearScreen();
}

// He wins it by touches.
TEST_F(StartUpRoadTest, ANewPlayersFirstMissionTellsTheServerNothing) {
  skipsTheTutorialMission = false;
  launch();
  ASSERT_TRUE(playUntil(&isIn<PlayingMissionState>));
  // A Ref doesn't keep the machine alive and turns false once it is gone, which is how these tests
  // see that the old session has ended.
  const Ref oldMachine = &machine();
  forget(forceReboot());
  // Both halves are needed. Just after the reboot is asked for, the old machine may still be in
  // PlayingMissionState, and the second half alone would be true at once.
  ASSERT_TRUE(playUntil([&] { return !oldMachine && isIn<PlayingMissionState>(); })) << "he begins anew";

  // Only the states are cleared. The requests of both starts remain, so the comparison below
  // expects each pair twice and nothing from the mission in between.
  enteredStates.clear();
  ASSERT_TRUE(playUntil(&asksForConsent));
  EXPECT_EQ(enteredStates,
            (Names{"MissionClearedState", "MissionDoneState", "MissionCompletedState", "LocalConsentState"}));
  EXPECT_EQ(requests(), askForVersions + checkContent + askForVersions + checkContent);

  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(Loop::timeScale, 1);
  EXPECT_EQ(timesEntered("MissionState"), 0) << "the account has the tutorial behind it";
  expectAClearScreen();
}

TEST_F(StartUpRoadTest, ALaterLaunchGoesThroughWithTheSameAccountAndWithoutATouch) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  const std::string firstUser = userId();
  // Without the first half this would hold at 0 == 0, before a single picture was asked for.
  const auto hasAllPictures = [&] { return keptPictures() > 0 && keptPictures() == requestedPictures(); };
  ASSERT_TRUE(waitUntil(hasAllPictures)) << "an event's comes last";
  const std::size_t downloads = documents.requests().size();

  relaunch();
  ASSERT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
  EXPECT_EQ(userId(), firstUser);
  EXPECT_EQ(enteredStates, toTheLogin + withAnAccount + toTheEnd);
  EXPECT_EQ(sentRequests(), askForVersions + checkContent + Names{"POST /auth/provider/vantor/login"} +
                                afterTheLogin + loadThePlayer + whileTheGameBegins + beforeTheMapOpens);
  // The record of documents runs on across launches, unlike that of the states, so an equal number
  // means that nothing was fetched again.
  EXPECT_EQ(documents.requests().size(), downloads) << "the device has kept them all";
  expectAClearScreen();
}

TEST_F(StartUpRoadTest, ARebootKeepsTheLogin) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  const std::string firstUser = userId();
  const Names statesBefore = enteredStates, requestsBefore = sentRequests();
  const Ref oldMachine = &machine();

  const Task<> reboot = forceReboot();
  ASSERT_TRUE(waitUntil([&] { return reboot.done() && player::RunningGame::hasReachedTheEnd(); }));
  EXPECT_FALSE(oldMachine);
  EXPECT_EQ(userId(), firstUser);
  EXPECT_EQ(enteredStates, statesBefore + Names{"RebootState"} + toTheLogin + withAnAccount + toTheEnd);
  // No login request stands between checkContent and afterTheLogin, although the login states are
  // entered again: the new session goes on with the login of the old one.
  EXPECT_EQ(sentRequests(), requestsBefore + askForVersions + checkContent + afterTheLogin + loadThePlayer +
                                whileTheGameBegins + beforeTheMapOpens);
  EXPECT_EQ(sessionStartEvents(), 1);
  expectAClearScreen();
}

// Whatever is under way at that moment belongs to a session that is gone.
TEST_F(StartUpRoadTest, ARebootMayComeAtAnyMoment) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  const int framesOfTheRoad = Loop::frameNumber();

  // Tries about thirty moments spread over the road, but never closer than five frames. A road of
  // 600 frames gives steps of 20 and 30 reboots; one of 90 gives steps of 5 and 18 reboots.
  for (int frame = 0; frame < framesOfTheRoad; frame += std::max(5, framesOfTheRoad / 30)) {
    SCOPED_TRACE("in frame " + std::to_string(frame));
    quit();
    useAnotherDevice();
    launch();
    // In the earliest frames there is no machine to reboot, so the round for frame 0 reboots as
    // soon as there is one.
    ASSERT_TRUE(playUntil([&] { return Loop::frameNumber() >= frame && player::RunningGame::machine(); }));
    const Ref oldMachine = &machine();
    forget(forceReboot());
    ASSERT_TRUE(playUntil([&] { return !oldMachine && player::RunningGame::hasReachedTheEnd(); }));
    expectAClearScreen();
  }
}

TEST_F(StartUpRoadTest, WithoutANetworkThePlayerGetsOnAsSoonAsItIsBack) {
  log.allow("Failed to get versions");
  for (const char* which : {"first launch", "later launch"}) {
    SCOPED_TRACE(which);
    setOnline(false);
    relaunch();
    // Five presses without a network mean that a button kept coming back, not just that one was
    // shown.
    ASSERT_TRUE(playUntil([&] { return pressed.size() == 5; })) << "there is always something to press";
    setOnline(true);
    ASSERT_TRUE(playToTheEnd());
    expectAClearScreen();
  }
  // This speaks of the second round, since the first had to make the account by this very request.
  EXPECT_EQ(timesAsked("POST /auth/login/guest"), 0) << "he keeps his account";
}

class BadNetworkRoadTest : public StartUpRoadTest, public testing::WithParamInterface<int> {};

TEST_P(BadNetworkRoadTest, ThePlayerArrivesAndKeepsHisAccount) {
  using namespace std::chrono_literals;
  log.allow("Failed to get versions");
  goThrough({.seed = GetParam(), .silence = 15s, .inLoopTime = true});

  launch();
  ASSERT_TRUE(playToTheEnd(3600));
  const std::string firstUser = userId();

  relaunch();
  ASSERT_TRUE(playToTheEnd(3600));
  EXPECT_EQ(userId(), firstUser);
}
// Range leaves out its end, so the seeds are 1 to 8, each a test of its own.
INSTANTIATE_TEST_SUITE_P(Seeds, BadNetworkRoadTest, testing::Range(1, 9));

}  // namespace
}  // namespace Tessarin
