/*
 * Follows a session from its start to its end: what must be gone when a reboot or the end of the
 * program cuts it off, and what its services hand to the phone and the backend meanwhile. For the
 * former, the tests collect Refs to the parts of a running session, end it, and look whether the
 * Refs have turned false. For the latter, they bring the simulated phone, server or backend into a
 * certain state, pause and resume or restart the program, and read what was scheduled, reported or
 * logged.
 */
#include "Application/TessarinSession.h"

#include "Application/TessarinAppBehaviour.h"
#include "Application/TessarinApplication.h"
#include "Application/TessarinSessionBehaviour.h"
#include "Core/Analytics/GameEvents.h"
#include "Core/AssetLoader/AssetController.h"
#include "Core/Notifications/NotificationUtils.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Core/Sprites/WwwSpritesController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "Data/Player/UserDataController.h"
#include "GameData/Actions.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/StartUp/RootState.h"
#include "State/Tracking/TrackingConsentManager.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Logging/Loggers.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinSessionUISubsystem.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Attribution.h"
#include "engine/services/Engagement.h"
#include "engine/services/Phone.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/Notifications/NotificationId.h"
#include "framework/Notifications/NotificationsController.h"
#include "framework/Vantor/Consent/VantorConsent.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

using Aldoran::Notifications::GetNotificationId;

class TessarinSessionTest : public GameTest {
 protected:
  static TessarinSession& session() {
    return dynamic_cast<TessarinSession&>(*TessarinApplication::GetSession());
  }

  // Has to be called while the session runs and has its state machine. The Refs watch the objects
  // without keeping them alive, and the names tell in a failure which part has stayed.
  static std::map<std::string, Ref<Tracked>> partsOfTheSession() {
    TessarinStateMachine& states = machine();
    return {{"session", &session()},
            {"object", Scenes::find<TessarinSessionBehaviour>()},
            {"container", session().GetContainer()},
            {"machine", &states},
            {"root state", states.FindStateAtDepth(0)},
            {"analytics", states.GetServices().analyticsDispatcher.get()},
            {"assets", states.GetServices().assetController.get()},
            {"backend", states.GetServices().backendCore.get()},
            {"consent", states.GetServices().vantorConsent.get()},
            {"content", states.GetServices().vantorContent.get()},
            {"definitions", states.GetServices().gameDefinitionDataController.get()},
            {"login helper", states.GetServices().vantorLoginHelper.get()},
            {"notifications", states.GetServices().notificationsController.get()},
            {"popups", states.GetServices().popupController.get()},
            {"reboots", states.GetServices().rebootController.get()},
            {"sprites", states.GetServices().spritesContainer.get()},
            {"user data", states.GetServices().userDataController.get()},
            {"views", states.GetServices().sessionUI->GetViewController().get()},
            {"wallet", &states.GetServices().userDataController->GetWallet()}};
  }

  void reboot() {
    const Task<> rebooting = forceReboot();
    // A failed ASSERT leaves only this method, so the test that called it goes on. The result is
    // read only from a finished task.
    ASSERT_TRUE(waitFor(rebooting));
    rebooting.result();
  }
  static void setPaused(bool isPaused) {
    Device::notify(isPaused ? DeviceNotice::Paused : DeviceNotice::Resumed);
    frames();
  }
};

TEST_F(TessarinSessionTest, ARebootLeavesNothingOfTheOldSession) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  const auto old = partsOfTheSession();

  reboot();
  EXPECT_EQ(session().GetSessionCount(), 1);
  ASSERT_TRUE(playToTheEnd());
  for (const auto& [name, part] : old) EXPECT_FALSE(part) << name;
  EXPECT_FALSE(services().loadingTimeHelper->IsStepRunning("app_boot", "launch_app_loading_time"));
  EXPECT_EQ(Scenes::findAll<TessarinAppBehaviour>().size(), 1);
  ASSERT_EQ(Scenes::findAll<TessarinSessionBehaviour>().size(), 1);
  EXPECT_EQ(Scenes::find<TessarinSessionBehaviour>()->object().name(), "Session");
}

// Each of them has other requests, files and screens under way.
TEST_F(TessarinSessionTest, ARebootMayComeInAnyFrameOfTheStartUp) {
  launch();
  // Each round reboots one frame later after RootState than the one before, and the session made
  // by that reboot serves the next round.
  for (int frame = 0; !isIn<WorldMapState>(); ++frame) {
    SCOPED_TRACE(frame);
    ASSERT_LT(frame, 200);
    ASSERT_TRUE(waitUntil(&isIn<RootState>));
    int framesLeft = frame;
    // Counts the checks down: with frame 3 the first three are false and the fourth is true, with
    // frame 0 the first one is true already.
    ASSERT_TRUE(playUntil([&] { return framesLeft-- <= 0; }));
    // The loop's own condition is looked at only after the reboot, when the map has been left
    // again. So the way out is here, once the frames of a round suffice to reach the map.
    if (isIn<WorldMapState>()) break;
    const auto old = partsOfTheSession();
    reboot();
    frames(2);
    for (const auto& [name, part] : old) ASSERT_FALSE(part) << name;
  }
}

TEST_F(TessarinSessionTest, TheProgramMayEndInAnyFrameOfAReboot) {
  // Each round quits one frame later in the reboot, the first one right after its start. A round
  // in which the reboot was done before the quit ends the test, since the frames before it have
  // been tried by then. Twenty rounds without that are a failure.
  for (int frame = 0; frame < 20; ++frame) {
    SCOPED_TRACE(frame);
    relaunch();
    ASSERT_TRUE(playToTheEnd());
    const auto old = partsOfTheSession();
    const Task<> rebooting = forceReboot();
    frames(frame);
    const bool isRebooted = rebooting.done();
    quit();
    for (const auto& [name, part] : old) ASSERT_FALSE(part) << name;
    if (isRebooted) return;
  }
  FAIL() << "the reboot has no end";
}

TEST_F(TessarinSessionTest, AServiceThatFailsToEndKeepsNeitherTheOthersNorTheNextSession) {
  struct Stubborn : Service, IDisposable {
    void Dispose() override { throw StateError("it does not let go"); }
  };
  launch();
  ASSERT_TRUE(playToTheEnd());
  // Joins the services of the running session, so the reboot has to dispose of it along with the
  // others.
  session().GetContainer()->RegisterInstance<Stubborn>(std::make_shared<Stubborn>());
  log.expect("it does not let go");
  // Read again after the session has ended, so this relies on the provider outliving it. The next
  // session puts its delegate into the same object.
  const TessarinWebRequestOperationProvider& transport = *services().tessarinWebRequestOperationProvider;

  forget(forceReboot());
  // This is the moment between the sessions, when the old machine is gone and there is no new one.
  // Had the exception cut the disposal short, the delegate or the key-value store could still be
  // in place here.
  ASSERT_TRUE(waitUntil([] { return !player::RunningGame::machine(); }));
  EXPECT_FALSE(transport.retryDelegate);
  EXPECT_THROW(KeyValueStoreUtils::Exists("PlayerAge"), StateError);

  EXPECT_TRUE(playToTheEnd());
  EXPECT_TRUE(transport.retryDelegate);
}

TEST_F(TessarinSessionTest, AttributionFollowsThePlayersSwitch) {
  launch();
  ASSERT_TRUE(waitUntil(&isIn<RootState>));
  EXPECT_TRUE(phone<Attribution>().started);
  EXPECT_FALSE(phone<Attribution>().stopped);
  services().trackingConsentManager->SetTrackingEnabled(false);
  EXPECT_TRUE(phone<Attribution>().stopped);
  ASSERT_EQ(phone<Attribution>().events.size(), 1);
  EXPECT_EQ(phone<Attribution>().events[0].name, "af_opt_out");

  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_TRUE(phone<Attribution>().events.empty()) << "not even of the installation";
  services().trackingConsentManager->SetTrackingEnabled(true);
  EXPECT_FALSE(phone<Attribution>().stopped);
  EXPECT_EQ(phone<Attribution>().timesIdsRefreshed, 1);
}

TEST_F(TessarinSessionTest, ThePlayerHearsOfHisSquadUnlessHeHasSwitchedThatOff) {
  constexpr const char* kSquadIsBack = "SquadMissionCompletedTemplate";
  constexpr const char* kNewMissions = "SquadMissionsRefreshedTemplate";
  launch();
  ASSERT_TRUE(playToTheEnd());
  // Notifications are scheduled when the game is paused, so each look at them follows a pause.
  setPaused(true);
  EXPECT_FALSE(phone<LocalNotifications>().notifications().contains(GetNotificationId(kNewMissions)))
      << "squads are still locked";
  setPaused(false);
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::markAsWon(player, "Mission_Harbour_02");
  });
  reboot();  // it is the present session that schedules
  ASSERT_TRUE(playToTheEnd());

  // Both the end of the mission and the refresh lie two days ahead, so that there is still
  // something to announce.
  const double inTwoDays = Clock::utcNow().addDays(2).toUnixSeconds();
  const Text actionId = services().gameDefinitionDataController->GetActionDefinitions().begin()->key;
  const ActionInstance squadMission{.actionId = actionId, .progress = ActionProgress{inTwoDays}};
  services().userDataController->GetServerDataDispatcher().ProcessServerResponse(
      {.updatedData = {
           .actionQueues = {{{.instanceId = "q1", .actionTimeMultiplier = 1}, {squadMission}}},
           .squadMissions = SquadMissionsSplinteredState{.data = {.refreshTime = std::llround(inTwoDays)}}}});
  // In the first round kSquadIsBack is stored as 0 and kNewMissions as 1, so only the latter may
  // be scheduled; the second round is the other way about. Each is thus seen both present and
  // absent, and one left over from the round before would be noticed.
  for (const char* switchedOff : {kSquadIsBack, kNewMissions}) {
    for (const char* each : {kSquadIsBack, kNewMissions})
      Device::preferences().setInt(NotificationUtils::GetIsOnKey(each), each == switchedOff ? 0 : 1);
    setPaused(true);
    for (const char* each : {kSquadIsBack, kNewMissions})
      EXPECT_EQ(phone<LocalNotifications>().notifications().contains(GetNotificationId(each)),
                each != switchedOff)
          << each;
    setPaused(false);
  }
}

TEST_F(TessarinSessionTest, TheNotificationThatOpenedTheGameIsReportedAtTheStartAndAtEveryReturn) {
  // The fire time lies a day back, so the notification is already due when it is opened. Each call
  // uses the id 1 again.
  const auto openWith = [](const Text& data) {
    LocalNotifications& notifications = phone<LocalNotifications>();
    notifications.registerChannel({.id = "news"});
    notifications.schedule(1, {.fireTime = Clock::localNow().addDays(-1), .data = data, .channelId = "news"});
    notifications.open(1);
  };
  launch();
  openWith(R"({"location": "Sanctuary", "notificationName": "Hatched"})");
  ASSERT_TRUE(waitUntil(&asksForConsent));
  const auto comeBack = [&] {
    setPaused(true);
    setPaused(false);
    wait(1);
  };
  EXPECT_EQ(timesReported(R"("deeplink_name":"Hatched","destination":"Sanctuary")"), 1);
  comeBack();
  EXPECT_EQ(timesReported("deeplink_used"), 2);

  // Blank and broken data must be passed over without a report, so the number stays at 2.
  for (const char* data : {" ", "{not json"}) {
    openWith(data);
    comeBack();
  }
  EXPECT_EQ(timesReported("deeplink_used"), 2);
}

TEST_F(TessarinSessionTest, AfterTheLoginEventsArriveInBatchesUnderThePlayersName) {
  // Gives one entry for each matching event in the batches, so comparing it with a list of one id
  // shows at once that the event arrived a single time and under the right player.
  const auto usersOfEvent = [&](const Text& name) {
    std::vector<std::string> users;
    for (const ServerRequest& request : server.requests()) {
      if (request.path != "/gameDataAnalytics/batch") continue;
      const Json batch = Json::parse(request.body);
      for (const Json& event : batch.list())
        if (event["eventType"] == "deeplink_used" && event["data"]["deeplink_name"] == name)
          users.emplace_back(event["userId"].text().view());
    }
    return users;
  };
  launch();
  // Each round has its own name, as the server's record still holds the events of the round
  // before.
  for (const Text name : {"first session", "after a reboot"}) {
    SCOPED_TRACE(name.view());
    ASSERT_TRUE(playToTheEnd());
    services().analyticsDispatcher->LogEvent(DeeplinkUsedEvent({name, "Shop"}));
    for (int i = 0; i < 3; ++i) {  // each return sends all that the backend hasn't taken yet
      setPaused(true);
      setPaused(false);
      wait(1);
    }
    EXPECT_EQ(usersOfEvent(name), std::vector{userId()});
    EXPECT_EQ(timesReported(name.view()), 1) << "not anonymously as well";
    reboot();
  }
}

TEST_F(TessarinSessionTest, NoSecretGetsIntoTheLogOrIntoAnalytics) {
  const auto relaunchWithAllChannels = [&] {
    relaunch();
    for (const Loggers::Channel& channel : Loggers::GetAll()) channel->SetLogEnabled(true);
  };
  relaunchWithAllChannels();
  ASSERT_TRUE(playToTheEnd());
  const auto& logins = services().vantorLoginHelper->GetVantorLogin().GetLoginData();
  // The tokens are copied now, since logins refers into a service of this session, which the
  // relaunches below replace.
  std::set<std::string> secrets{logins.Accounts.find(logins.LastLoggedInUserId)->Token,
                                phone<Engagement>().pushToken};

  // The account's token stands in the address of this request.
  for (const ServerAnswer& trouble :
       {ServerAnswer{.status = 408}, {.status = 500}, {.body = "{"}, {.cutAfter = 0}}) {
    answerInstead({{"/auth/provider/vantor/login", trouble}});
    relaunchWithAllChannels();
    // A later launch needs no touch, so two presses mean that the trouble has stopped the road
    // twice.
    ASSERT_TRUE(playUntil([&] { return pressed.size() == 2; }));
    intercept({});
    ASSERT_TRUE(playToTheEnd());
  }

  // Takes what stands behind the first equals sign: "sid=abc" adds "abc". It runs after the
  // troubles, so that the cookies of their requests are searched for too.
  for (const ServerRequest& request : server.requests())
    if (const std::string* cookie = request.headers.find("Cookie");
        cookie && cookie->find('=') != std::string::npos)
      secrets.insert(cookie->substr(cookie->find('=') + 1));
  // The set starts with the two tokens, so a third entry proves that at least one cookie was
  // found. Otherwise the search below would leave the cookies out unnoticed.
  ASSERT_GT(secrets.size(), 2);
  // In a log that nobody writes to, the search for secrets would succeed without having tested
  // anything.
  ASSERT_TRUE(log.contains("Login success")) << "the channels are on";
  for (const std::string& secret : secrets) {
    EXPECT_FALSE(log.contains(secret)) << secret;
    EXPECT_EQ(timesReported(secret), 0) << secret;
  }
}

TEST_F(TessarinSessionTest, SpritesComeFromTheServerOfTheContent) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  log.allow("Welcome.png");  // it has no such picture
  const auto sprite = std::make_shared<WwwSpritesController>()->LoadSpriteAsync("{0}/news/Welcome.png");
  ASSERT_TRUE(waitFor(sprite));
  // The path shows that "{0}" was filled with an address that ends in "/Dev".
  EXPECT_EQ(documents.requests().back().path, "/Dev/news/Welcome.png");
}

using SessionTemplateTest = SessionTest;

TEST_F(SessionTemplateTest, ItsViewsComeOntoTheirLayersAlsoAfterAReboot) {
  const std::vector<ViewType> views{{"AgeSelectionView"}, {"RateAppPopup"}, {"ToastView"}, {"WaitingView"}};
  loadSessionViews(views);
  ASSERT_TRUE(waitFor(forceReboot()));
  // The reboot takes the first views with it, so they are loaded again into the new session, and
  // only these are looked at.
  loadSessionViews(views);
  for (const ViewType& type : views) {
    const View* view = services().sessionUI->GetViewController()->FindView(type);
    ASSERT_TRUE(view) << type.Name;
    EXPECT_TRUE(view->object().findAbove<TessarinSessionBehaviour>()) << type.Name << " has no layer";
  }
}

TEST_F(TessarinSessionTest, QuittingStopsTheEngagementService) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  // Without this wait the last check would also pass for a service that had never run.
  ASSERT_TRUE(waitUntil([] { return phone<Engagement>().isRunning(); }));
  Device::notify(DeviceNotice::Quit);
  frames();
  EXPECT_FALSE(phone<Engagement>().isRunning());
}

}  // namespace
}  // namespace Tessarin
