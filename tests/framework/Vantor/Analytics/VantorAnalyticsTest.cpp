/*
 * Runs the analytics against a local backend and judges them by the requests that arrive there.
 * Each test calls Create, usually logs in, queues events and then turns the loop or moves the
 * simulated clock until the door events it waits for have come. Sent reads the server's record,
 * which also holds refused requests, so an event that is sent again appears there again. StartAnew
 * ends the run and starts another on the same files, which shows what was saved. Create is no part
 * of the constructor, because some tests must first set the clock or write settings.
 */
#include "framework/Vantor/Analytics/VantorAnalytics.h"

#include "engine/device/Clock.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Vantor/API/Utils.h"
#include "framework/Vantor/Analytics/AnalyticsSolution.h"
#include "support/BackendTest.h"

namespace Aldoran::Vantor::Analytics {
namespace {

using API::GameDataAnalytics::GameDataAnalyticsBatchSend;
using API::GameDataAnalytics::GameDataAnalyticsSend;

struct DoorEventData {
  static constexpr EventType type{"door", 3};
  Text name;
  float width = 0;
};
using DoorEvent = BaseEvent<DoorEventData>;

const backend::Refusal offline(500, {"InternalError", "unavailable", "offline"});

class VantorAnalyticsTest : public engine::BackendTest {
 protected:
  VantorAnalyticsTest() { Clock::simulate(); }

  // Another run of the game on the same device. The last one is killed: it can't write anything any more.
  void StartAnew() {
    // Has to come before the reset: otherwise the old run could still save its events while it is
    // taken down, and a test would pass without them having been saved in time.
    Files::failAfter(0, Files::Failure::Crash);
    Loop::reset();
    // The new run needs a working disk again before it boots.
    Files::failAfter(0, Files::Failure::None);
    Clock::simulate();
    Boot::Booter::Run(BootStep::PreBoot);
    core = Resolver::GetInstance<Core::VantorCore>();
    Create();
  }
  void Create() {
    login = Resolver::GetInstance<Login::VantorLogin>();
    analytics = Resolver::GetInstance<VantorAnalytics>();
    core->OnRequestStateChanged.add(&counter, [this](Network::Request& request, auto, auto state) {
      // Counts a request up when it is sent and down when it is done; its other states change
      // nothing.
      underWay += state == Network::RequestState::Sent ? 1 : request.IsDone() ? -1 : 0;
    });
  }
  void LogIn(const Text& userId = {}) {
    EXPECT_EQ(resultOf(login->Login("vantor", userId)), Login::LoginResultState::Success);
  }

  static void Pause() { Notify(DeviceNotice::Paused); }
  static void Resume() { Notify(DeviceNotice::Resumed); }
  static void Notify(DeviceNotice notice) {
    Device::notify(notice);
    frames(2);
  }

  // Turns the loop until every request has been answered.
  void Settle() const {
    // Gives requests that are due the chance to start; without these frames the count could be 0
    // merely because nothing has been sent yet.
    frames(2);
    EXPECT_TRUE(engine::turnLoopUntil([&] { return underWay == 0; }));
  }

  // The events of all requests so far.
  std::vector<Json> Sent() const {
    std::vector<Json> events;
    for (const engine::ServerRequest& request : server.requests()) {
      if (!request.path.starts_with("/gameDataAnalytics")) continue;
      const Json body = Json::parse(request.body);
      // A single event arrives as an object, a batch as a list of such objects.
      if (!body.isList())
        events.push_back(body);
      else
        events.insert(events.end(), body.list().begin(), body.list().end());
    }
    return events;
  }
  std::vector<Json> Sent(std::string_view type) const {
    std::vector<Json> events = Sent();
    std::erase_if(events, [&](const Json& event) { return event["eventType"].text() != type; });
    return events;
  }
  bool WaitForDoors(std::size_t count) const {
    // Counts events on the server's record, whether or not their request was accepted.
    return engine::turnLoopUntil([&] { return Sent("door").size() >= count; });
  }

  std::shared_ptr<Login::VantorLogin> login;
  std::shared_ptr<VantorAnalytics> analytics;
  int underWay = 0;  // requests
  Tracked counter;
};

TEST_F(VantorAnalyticsTest, EventsFromBeforeTheLoginAreCompleted) {
  Create();
  analytics->QueueEvent(DoorEvent({"cellar", 1}));
  analytics->SendQueuedEvents(VantorAnalytics::When::Now);
  frames(5);
  // Without a user the events can't be completed, so even an immediate send has to hold them back.
  EXPECT_TRUE(Sent().empty());

  LogIn();
  ASSERT_TRUE(WaitForDoors(1));
  const std::vector<Json> events = Sent();
  // The events of the session's start precede the door, although the door was queued before the
  // login.
  EXPECT_EQ(events[0]["eventType"].text(), "aldoran_session_start");
  EXPECT_EQ(events[1]["eventType"].text(), "aldoran_heartbeat");
  EXPECT_EQ(events[1]["data"].toText(), "{}");
  const Json& door = events[2];
  EXPECT_EQ(door["eventTypeVersion"].integer(), 3);
  EXPECT_EQ(door["userId"].text(), login->GetUserId());
  EXPECT_EQ(door["sessionId"].text(), analytics->GetSessionId());
  EXPECT_EQ(door["timestampReliable"], Json(true));
  EXPECT_NEAR(door["timestamp"].number(), Clock::utcNow().toUnixSeconds(), 30);
  EXPECT_EQ(door["data"].toText(), R"({"name":"cellar","width":1.0})");
  EXPECT_EQ(server.lastHeader("X-VANTOR-ANALYTICS-SESSION-ID"), analytics->GetSessionId());
}

TEST_F(VantorAnalyticsTest, NothingIsLostOfflineAndWhenTheGameIsKilled) {
  Create();
  LogIn();
  const Text userId = login->GetUserId(), session = analytics->GetSessionId();
  // One refusal for the batch and one for the single event; the third door is never sent in this
  // run.
  backend.refuseNext<GameDataAnalyticsBatchSend>(offline);
  backend.refuseNext<GameDataAnalyticsSend>(offline);
  analytics->QueueEvent(DoorEvent({"batched", 1}));
  analytics->SendQueuedEvents(VantorAnalytics::When::Now);
  analytics->SendEvent(DoorEvent({"alone", 1}));
  analytics->QueueEvent(DoorEvent({"queued", 1}));
  // All three doors must be on the disk when this returns, since StartAnew lets the old run write
  // nothing more.
  Pause();

  StartAnew();
  // The refused attempts of the first run are on the server's record too, so only what follows
  // them counts.
  const std::size_t before = Sent("door").size();
  LogIn(userId);
  ASSERT_TRUE(WaitForDoors(before + 3));
  std::set<std::string> names;
  for (std::size_t i = before; i < before + 3; ++i) {
    const Json event = Sent("door")[i];
    names.insert(event["data"]["name"].text());
    // The events keep the session in which they happened, not that of the run that delivers them.
    EXPECT_EQ(event["sessionId"].text(), session);
    EXPECT_EQ(event["userId"].text(), userId);
  }
  // The order among the three isn't fixed; three different names in three events also show that
  // none came twice.
  EXPECT_EQ(names, (std::set<std::string>{"alone", "batched", "queued"}));
}

TEST_F(VantorAnalyticsTest, BatchesKeepTheirDistance) {
  Create();
  LogIn();
  // Gets the requests of the login out of the way before time is measured.
  Settle();
  for (int i = 0; i < 10; ++i) analytics->QueueEvent(DoorEvent());
  // One long frame of 100 isn't enough for the batch; another of 20 is.
  frames(1, 100);
  Settle();
  EXPECT_TRUE(Sent("door").empty());
  backend.refuseNext<GameDataAnalyticsBatchSend>(offline);
  frames(1, 20);
  ASSERT_TRUE(WaitForDoors(10));
  Settle();
  frames(1, 59);
  Settle();
  // The refused batch isn't repeated at once: after 59 the record still shows its first attempt
  // alone, and 1 more brings the same ten doors again, 10 + 10 = 20.
  EXPECT_EQ(Sent("door").size(), 10);
  frames(1, 1);
  EXPECT_TRUE(WaitForDoors(20));
  Settle();
  frames(1, 600);
  Settle();
  // The second attempt was accepted, so even a long wait brings no third.
  EXPECT_EQ(Sent("door").size(), 20);
}

TEST_F(VantorAnalyticsTest, SendsBeforeItIsFull) {
  // Must be written before Create, which brings the analytics to life.
  write("resources/Aldoran.Vantor.Analytics.Settings.json",
        R"({"type": "Aldoran::Vantor::Analytics::Settings", "_maxBufferCapacity": 8000})");
  Create();
  LogIn();
  Settle();
  const std::string name(1500, 'n');
  analytics->QueueEvent(DoorEvent({name}));
  Settle();
  EXPECT_TRUE(Sent("door").empty());
  analytics->QueueEvent(DoorEvent({name}));
  analytics->QueueEvent(DoorEvent({name}));
  // Three names of 1500 characters make over 4500 of the 8000: the batch goes out well before the
  // buffer is full, with no long frame and no call to send.
  EXPECT_TRUE(WaitForDoors(1));
}

TEST_F(VantorAnalyticsTest, ALongPauseStartsANewSession) {
  Create();
  LogIn();
  const Text session = analytics->GetSessionId();
  Pause();
  Clock::advance(Duration::fromSeconds(890));
  Resume();
  // The limit lies between 890 and 901 seconds.
  EXPECT_EQ(analytics->GetSessionId(), session);

  Pause();
  Clock::advance(Duration::fromSeconds(901));
  Resume();
  EXPECT_NE(analytics->GetSessionId(), session);
  analytics->SendQueuedEvents(VantorAnalytics::When::Now);
  const auto pauses = [&] { return Sent("aldoran_session_pause"); };
  ASSERT_TRUE(engine::turnLoopUntil([&] { return pauses().size() == 4; }));
  // Two pauses give paused, resumed, paused, resumed. The last resume still belongs to the old
  // session, although it is the one that ends it.
  for (std::size_t i = 0; i < 4; ++i) {
    EXPECT_EQ(pauses()[i]["data"]["paused"], Json(i % 2 == 0));
    EXPECT_EQ(pauses()[i]["sessionId"].text(), session);
  }
}

TEST_F(VantorAnalyticsTest, EventsBelongToWhoeverPlayed) {
  Create();
  LogIn();
  const Text first = login->GetUserId(), session = analytics->GetSessionId();
  analytics->QueueEvent(DoorEvent({"first", 1}));
  EXPECT_TRUE(resultOf(login->Logout(false)));
  EXPECT_NE(analytics->GetSessionId(), session);
  // Queued while nobody is logged in, so it goes to the next player, while the event before it
  // keeps the first.
  analytics->QueueEvent(DoorEvent({"nobody", 1}));
  LogIn();
  ASSERT_TRUE(WaitForDoors(2));
  EXPECT_EQ(Sent("door")[0]["userId"].text(), first);
  EXPECT_EQ(Sent("door")[1]["userId"].text(), login->GetUserId());
}

TEST_F(VantorAnalyticsTest, AfterARestartOfTheDeviceTimesAreThoseOfItsClock) {
  const DateTime then = DateTime::utc(2020, 2, 2);
  // Has to precede Create. StartAnew simulates another clock without this boot, so the time since
  // the event can no longer be measured.
  Clock::simulate({then, Duration::fromSeconds(50), "first boot"});
  Create();
  analytics->QueueEvent(DoorEvent());
  Pause();

  StartAnew();
  LogIn();
  ASSERT_TRUE(WaitForDoors(1));
  const Json event = Sent("door")[0];
  // The event falls back on the device's clock as it stood then and is marked as unreliable.
  EXPECT_EQ(event["timestamp"].integer(), static_cast<std::int64_t>(then.toUnixSeconds()));
  EXPECT_EQ(event["timestampReliable"], Json(false));
}

TEST_F(VantorAnalyticsTest, TheDispatchersEventsCountOnceTheSolutionIsEnabled) {
  Create();
  LogIn();
  const auto dispatcher = Resolver::GetInstance<Aldoran::Analytics::AnalyticsDispatcher>();
  dispatcher->LogEvent(DoorEvent({"before", 1}));
  dispatcher->GetSolution<AnalyticsSolution>()->SetEnabled(true);
  // An event that is no BaseEvent must be passed over without disturbing the next one.
  dispatcher->LogEvent(Aldoran::Analytics::IAnalyticEvent());
  dispatcher->LogEvent(DoorEvent({"after", 1}));
  analytics->SendQueuedEvents(VantorAnalytics::When::Now);
  ASSERT_TRUE(WaitForDoors(1));
  // Had "before" been taken, it would stand first here.
  EXPECT_EQ(Sent("door")[0]["data"]["name"].text(), "after");
}

}  // namespace
}  // namespace Aldoran::Vantor::Analytics
