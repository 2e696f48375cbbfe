/*
 * Tests the clock in both its modes: reading the machine's real time, and a simulated time that
 * moves only by advance and by the frames of the loop. Ending the simulation brings the real time
 * back.
 */
#include "engine/device/Clock.h"

#include <gtest/gtest.h>

#include "engine/core/Guid.h"
#include "support/LoopTest.h"

namespace engine {

namespace {

TEST(ClockTest, ReadsTheRealClocks) {
  const Duration before = Clock::sinceBoot();
  EXPECT_GT(before, Duration());
  EXPECT_GE(Clock::sinceBoot(), before);
  // Two seconds leave room for the second turning between the two readings.
  EXPECT_NEAR(Clock::utcNow().toUnixSeconds(), static_cast<double>(std::time(nullptr)), 2);
  EXPECT_EQ(Clock::utcNow().kind(), DateKind::Utc);
  EXPECT_TRUE(isGuid(Clock::bootSession())) << Clock::bootSession();
}

class SimulatedClockTest : public LoopTest {};

TEST_F(SimulatedClockTest, GoesWithTheFramesAndByHand) {
  Clock::simulate({.utc = DateTime::utc(2024, 2, 29, 23, 59),
                   .sinceBoot = Duration::fromHours(1),
                   .bootSession = "first"});
  Clock::advance(Duration::fromSeconds(90));
  // The scale of the game's time must not slow the clock. From 23:59 on a leap day, 90 seconds by
  // hand and 60 frames of half a second make two minutes, so it ends at 00:01 on March 1.
  Loop::timeScale = 0;
  frames(60, 0.5);
  EXPECT_EQ(Clock::utcNow(), DateTime::utc(2024, 3, 1, 0, 1));
  EXPECT_EQ(Clock::sinceBoot(), Duration::fromMinutes(62));
  EXPECT_EQ(Clock::bootSession(), "first");

  Clock::stopSimulation();
  EXPECT_GT(Clock::utcNow(), DateTime::utc(2025, 1, 1));
  EXPECT_THROW(Clock::advance(Duration(1)), StateError);
}

}  // namespace

}  // namespace engine
