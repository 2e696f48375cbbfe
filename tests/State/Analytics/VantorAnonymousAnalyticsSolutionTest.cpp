/*
 * Checks which analytics events reach the test server, with what time and ids, and when they are
 * sent again. The fixture counts requests that are under way so that events() can wait for quiet
 * before it reads the bodies. The solution stays the same within a test, while beginSession can
 * give it a new BackendCore.
 */
#include "State/Analytics/VantorAnonymousAnalyticsSolution.h"

#include "Data/Backend/BackendCore.h"
#include "engine/device/Clock.h"
#include "framework/Vantor/API/GameDataAnalytics.h"
#include "framework/Vantor/Analytics/SessionEvents.h"
#include "framework/Vantor/Time/VantorTime.h"
#include "support/BackendTest.h"

namespace Tessarin {
namespace {

using Aldoran::Vantor::Analytics::SessionPauseEvent;
using Aldoran::Vantor::Time::VantorTime;

class VantorAnonymousAnalyticsSolutionTest : public BackendTest {
 protected:
  VantorAnonymousAnalyticsSolutionTest() {
    // Hooked up before the session begins, so that no request is missed; a lost start would take
    // the count below zero and events() would wait in vain.
    core->OnRequestStateChanged.add(core.get(), [this](Network::Request& request, auto, auto state) {
      if (state == Network::RequestState::Sent) ++underWay_;
      if (request.IsDone()) --underWay_;
    });
    beginSession();
  }
  // The handler holds this object, so it must go before the object does.
  ~VantorAnonymousAnalyticsSolutionTest() override { core->OnRequestStateChanged.remove(core.get()); }

  void beginSession() {
    backendCore = std::make_shared<BackendCore>();
    backendCore->Initialize(core, nullptr);
    solution->Initialize(*backendCore, *Resolver::GetInstance<VantorTime>());
  }
  // Gives the bodies since the test began, not just new ones, which is why the second event is
  // at(1).
  std::vector<Json> events() {
    EXPECT_TRUE(turnLoopUntil([&] { return underWay_ == 0; }));
    std::vector<Json> bodies;
    for (const ServerRequest& request : server.requests())
      if (request.path == "/gameDataAnalytics") bodies.push_back(Json::parse(request.body));
    return bodies;
  }

  std::shared_ptr<BackendCore> backendCore;
  std::shared_ptr<VantorAnonymousAnalyticsSolution> solution =
      Resolver::GetInstance<VantorAnonymousAnalyticsSolution>();

 private:
  int underWay_ = 0;
};

TEST_F(VantorAnonymousAnalyticsSolutionTest, TellsTheDevicesTimeUntilTheBackendsIsKnown) {
  const DateTime now = Clock::utcNow();
  // The device runs 5 hours, 18000 seconds, ahead; the first event is sent with this wrong time
  // and marked as unreliable.
  Clock::simulate({now + Duration::fromHours(5), Clock::sinceBoot(), Clock::bootSession()});
  solution->SetEnabled(true);
  const Json start = events().at(0);
  EXPECT_EQ(start["eventType"], "aldoran_session_start");
  EXPECT_EQ(start["userId"], "NotConsentingUser");
  EXPECT_EQ(start["data"], Json(Map<Json>{{"projectName", core->GetMetadata().projectName}}));
  EXPECT_EQ(start["timestampReliable"], false);
  EXPECT_EQ(start["timestamp"].integer(), static_cast<std::int64_t>(now.toUnixSeconds()) + 5 * 3600LL);

  solution->LogEvent(SessionPauseEvent({.paused = true}));
  const Json pause = events().at(1);
  EXPECT_EQ(pause["data"]["paused"], true);
  EXPECT_EQ(pause["timestampReliable"], true);
  // 600 seconds of tolerance are far below the 18000 of the shift, so the device's time can't
  // pass.
  EXPECT_NEAR(pause["timestamp"].number(), now.toUnixSeconds(), 600);
  EXPECT_EQ(pause["sessionId"], start["sessionId"]);
  EXPECT_NE(pause["eventId"], start["eventId"]);
}

TEST_F(VantorAnonymousAnalyticsSolutionTest, OneStartInARunAndNothingWhileItIsOff) {
  solution->SetEnabled(false);
  // Dropped for good, not kept until the solution is switched on: the count at the end would show
  // it.
  solution->LogEvent(SessionPauseEvent());
  EXPECT_TRUE(events().empty());

  solution->SetEnabled(true);
  solution->LogEvent(Aldoran::Analytics::IAnalyticEvent());
  // Without a BackendCore the event is dropped as well. The new session then gets no second start,
  // which leaves the one from the first SetEnabled(true).
  backendCore = nullptr;
  solution->LogEvent(SessionPauseEvent());
  beginSession();
  solution->SetEnabled(false);
  solution->SetEnabled(true);
  EXPECT_EQ(events().size(), 1);
}

TEST_F(VantorAnonymousAnalyticsSolutionTest, OnlyATimeoutIsTriedAgain) {
  using Send = Aldoran::Vantor::API::GameDataAnalytics::GameDataAnalyticsSend;
  core->GetConfig()->SetRetryData({.retryCount = 5});
  backend.refuseNext<Send>({408, {}});
  backend.refuseNext<Send>({500, {}});
  solution->SetEnabled(true);
  // The 408 is tried again and meets the 500, which ends it although 5 retries are allowed: two
  // requests.
  EXPECT_EQ(events().size(), 2);
}

}  // namespace
}  // namespace Tessarin
