/*
 * Tests that SleepWatch tells a pause and a resumption when the clock since boot has run further
 * than the time the program was awake. Long frames and a changed time of day don't count.
 */
#include "engine/device/SleepWatch.h"

#include "engine/device/Device.h"
#include "support/LoopTest.h"

namespace engine {

namespace {

class SleepWatchTest : public LoopTest {};

TEST_F(SleepWatchTest, OnlyASleepIsAPause) {
  Clock::simulate();
  SleepWatch watch;
  std::string heard;
  Device::onPause.add(&log, [&](bool paused) { heard += paused ? "paused " : "resumed "; });
  const auto hear = [&](double secondsAwake, double secondsAsleep) {
    // The clock moves by both times, but the watch hears only of the first; the difference is the
    // sleep.
    Clock::advance(Duration::fromSeconds(secondsAwake + secondsAsleep));
    watch.follow(secondsAwake);
    // A frame of no length delivers the notices without moving the clock.
    frames(1, 0);
    return std::exchange(heard, {});
  };
  EXPECT_EQ(hear(0.03, 0), "");
  EXPECT_EQ(hear(60, 0), "") << "a long frame";
  EXPECT_EQ(hear(0.03, 7200), "paused resumed ");
  EXPECT_EQ(hear(0.03, 0), "");

  // Only the time of day jumps; the time since boot stays.
  Clock::simulate({Clock::utcNow().addDays(1), Clock::sinceBoot(), Clock::bootSession()});
  EXPECT_EQ(hear(0.03, 0), "") << "the player has set the time of day";
}

}  // namespace

}  // namespace engine
