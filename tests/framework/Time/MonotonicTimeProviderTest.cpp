/*
 * Checks the monotonic clock against a simulated device clock that starts with 100 seconds
 * elapsed. Pauses and resumes are sent as device notices, and a frame lets them take effect before
 * the time is read.
 */
#include "engine/device/Clock.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Time/IMonotonicTimeProvider.h"
#include "support/FrameworkTest.h"

namespace Aldoran::Time {
namespace {

class MonotonicTimeProviderTest : public FrameworkTest {
 protected:
  MonotonicTimeProviderTest() {
    Clock::simulate({DateTime::utc(2024, 1, 1), Duration::fromSeconds(100), "1"});
  }
  static void tell(DeviceNotice notice) {
    Device::notify(notice);
    // The frame passes no time, so a notice does not alter the expected seconds.
    frames(1, 0);
  }
};

TEST_F(MonotonicTimeProviderTest, CountsThePausesButStandsStillInThem) {
  const auto clock = Resolver::GetInstance<IMonotonicTimeProvider>();
  frames(1, 2);
  EXPECT_EQ(clock->GetElapsedTime(), 102);

  tell(DeviceNotice::Paused);
  Clock::advance(Duration::fromHours(1));
  EXPECT_EQ(clock->GetElapsedTime(), 102);
  tell(DeviceNotice::Resumed);
  // The paused hour is added on resuming: 102 + 3600 = 3702.
  EXPECT_EQ(clock->GetElapsedTime(), 3702);
}

TEST_F(MonotonicTimeProviderTest, NeverGoesBack) {
  const auto clock = Resolver::GetInstance<IMonotonicTimeProvider>();
  tell(DeviceNotice::Paused);
  // The device clock falls from 100 to 1 second during the pause, and the provider holds its 100.
  Clock::simulate({DateTime::utc(2024, 1, 1), Duration::fromSeconds(1), "1"});
  tell(DeviceNotice::Resumed);
  EXPECT_EQ(clock->GetElapsedTime(), 100);
}

TEST_F(MonotonicTimeProviderTest, TheSessionLastsAsLongAsTheDeviceIsOn) {
  const auto sessionIn = [](const std::string& boot) {
    Clock::simulate({.bootSession = boot});
    // A new container is made for each call, so equal ids must come from the equal boot session.
    return Resolver::CreateContainer("run")->GetInstance<IMonotonicTimeProvider>()->GetSessionId();
  };
  EXPECT_EQ(sessionIn("1"), sessionIn("1"));
  EXPECT_NE(sessionIn("1"), sessionIn("2"));
}

}  // namespace
}  // namespace Aldoran::Time
