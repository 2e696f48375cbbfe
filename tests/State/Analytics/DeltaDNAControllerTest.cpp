/*
 * Drives DeltaDNAController against the phone's Engagement service and reads the outcome from the
 * service's own fields. With a controller alone, the tests cover what it passes on to the service,
 * such as events, consent and log level, and what it takes from it, the push token and
 * notifications. The last test runs the whole game to cover login, reboot, logout and quitting.
 */
#include "State/Analytics/DeltaDNAController.h"

#include "Core/Analytics/IClientDDNAEvent.h"
#include "State/Login/VantorLoginHelper.h"
#include "Utilities/Logging/Loggers.h"
#include "Utilities/Logging/TessarinLogger.h"
#include "engine/device/Device.h"
#include "engine/services/Engagement.h"
#include "engine/services/Phone.h"
#include "framework/Logger/LogHandler.h"
#include "framework/Vantor/Analytics/SessionEvents.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

struct LevelEvent : Aldoran::Analytics::IAnalyticEvent, IClientDDNAEvent {
  std::string GetType() const override { return "level"; }
  Map<Json> GetParams() const override { return {{"reached", 3}, {"hero", "Mara"}}; }
};

class DeltaDNAControllerTest : public LoopTest {
 protected:
  void start(const char* environment) { resultOf(controller->StartSDKAsync("user", environment)); }

  Engagement& service = phone<Engagement>();
  std::shared_ptr<DeltaDNAController> controller = std::make_shared<DeltaDNAController>();
};

TEST_F(DeltaDNAControllerTest, StartsInTheBackendsEnvironment) {
  start("lIVe");
  EXPECT_EQ(service.environment, Engagement::Environment::Live);
  // Live counts in whatever case but as the whole word; this other name means Development.
  start("Live2");
  EXPECT_EQ(service.environment, Engagement::Environment::Development);
  EXPECT_FALSE(service.consent);
}

TEST_F(DeltaDNAControllerTest, RefusesAConsentThatIsRequired) {
  // Set before the start, because the controller answers the question of consent while it starts.
  service.isConsentRequired = true;
  start("Live");
  ASSERT_TRUE(service.consent);
  // The refusal covers use and export, and the service runs all the same.
  EXPECT_FALSE(service.consent->toUse || service.consent->toExport);
  EXPECT_TRUE(service.isRunning());
}

TEST_F(DeltaDNAControllerTest, HandsOnOnlyTheEventsThatAreMeantForTheService) {
  start("Live");
  controller->LogEvent(Aldoran::Vantor::Analytics::HeartbeatEvent());
  controller->LogEvent(LevelEvent());
  ASSERT_EQ(service.events.size(), 1);
  EXPECT_EQ(service.events[0].name, "level");
  EXPECT_EQ(Json(service.events[0].parameters).toText(), R"({"reached":3,"hero":"Mara"})");
}

TEST_F(DeltaDNAControllerTest, TheServiceLogsAsMuchAsTheLogger) {
  using Level = Engagement::LogLevel;
  const auto logger =
      std::make_shared<TessarinLogger>("DDNA", std::make_shared<Aldoran::Logger::LogHandler>());
  controller->SetLogger(logger);
  const std::tuple<bool, LogType, Level> cases[] = {{true, LogType::Log, Level::Debug},
                                                    {true, LogType::Exception, Level::Error},
                                                    {true, LogType::Warning, Level::Warning},
                                                    {false, LogType::Log, Level::Error}};
  for (const auto& [isEnabled, filter, level] : cases) {
    // The logger changes after SetLogger, and the level is checked after another event, so a level
    // taken over once in SetLogger would fail. A logger that is off leaves Error, even with the
    // filter at Log.
    logger->SetLogEnabled(isEnabled);
    logger->SetFilterLogType(filter);
    controller->LogEvent(LevelEvent());
    EXPECT_EQ(service.logLevel, level);
  }
}

TEST_F(DeltaDNAControllerTest, KeepsThePushTokenOutOfTheLog) {
  Loggers::DDNA = std::make_shared<TessarinLogger>("DDNA", std::make_shared<Aldoran::Logger::LogHandler>());
  Loop::frame(0.01);
  EXPECT_EQ(controller->GetNotificationToken(), service.pushToken);
  EXPECT_TRUE(log.contains("HandleDidRegisterForPushNotifications"));
  EXPECT_FALSE(log.contains(service.pushToken));
}

TEST_F(DeltaDNAControllerTest, ANotificationBecomesATableOfTexts) {
  std::vector<std::map<std::string, std::string>> heard;
  // The listener reads LastReceivedNotification, so the controller must set it before it raises
  // the event.
  controller->OnPushNotificationReceived.add(controller.get(),
                                             [&] { heard.push_back(controller->LastReceivedNotification); });
  service.onLaunchedByNotification(R"({"action": "goto", "id": 5})");
  // An empty text, a list, null and broken JSON raise no event, so just two notifications are
  // heard. The number 5 above isn't a text and becomes an empty one, while its key stays.
  for (const char* nonsense : {"", "[1]", "null", R"({"action": )"}) service.onNotificationReceived(nonsense);
  service.onNotificationReceived(R"({"code": "A"})");
  EXPECT_EQ(heard, (decltype(heard){{{"action", "goto"}, {"id", ""}}, {{"code", "A"}}}));
}

class DeltaDNAControllerInGameTest : public GameTest {};

TEST_F(DeltaDNAControllerInGameTest, FollowsTheLoginAndOutlivesAReboot) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  Engagement& service = phone<Engagement>();
  EXPECT_EQ(service.userId(), userId());
  EXPECT_EQ(service.authenticationPlatform, "vantor");

  const Task<> reboot = forceReboot();
  // done alone isn't enough: the restarted game must also have reached its end before its services
  // are used.
  ASSERT_TRUE(waitUntil([&] { return reboot.done() && player::RunningGame::hasReachedTheEnd(); }));
  int heard = 0;
  // Asks for the controller anew, as the reboot may have replaced it. One call shows that it is
  // connected to the service, and not twice.
  services().deltaDNAController->OnPushNotificationReceived.add(this, [&] { ++heard; });
  service.onNotificationReceived("{}");
  EXPECT_EQ(heard, 1);

  const Task<bool> logout = services().vantorLoginHelper->GetVantorLogin().Logout(true);
  ASSERT_TRUE(waitFor(logout));
  EXPECT_EQ(service.authenticationPlatform, "");

  // Neither the reboot nor the logout stops the service; the notice to quit does, by the next
  // frame.
  EXPECT_TRUE(service.isRunning());
  Device::notify(DeviceNotice::Quit);
  Loop::frame(0);
  EXPECT_FALSE(service.isRunning());
}

}  // namespace
}  // namespace Tessarin
