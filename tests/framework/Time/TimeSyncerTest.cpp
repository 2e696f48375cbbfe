/*
 * Checks how a server time is carried forward by a manual clock, and that -1 stands for no sync
 * yet.
 */
#include "framework/Time/TimeSyncer.h"

#include <gtest/gtest.h>

#include "support/ManualClock.h"

namespace Aldoran::Time {
namespace {

DateTime at(double timestamp) { return DateTime::fromUnixSeconds(timestamp); }

TEST(TimeSyncerTest, TheEstimateGoesBackOnlyWhenAllowed) {
  const auto clock = std::make_shared<ManualClock>();
  TimeSyncer syncer(clock);
  EXPECT_FALSE(syncer.IsSynced());
  EXPECT_EQ(syncer.GetEstimatedTimestamp(), -1);

  syncer.Sync(at(1000));
  clock->seconds += 10;
  EXPECT_EQ(syncer.GetEstimatedTimestamp(), 1010);

  // The sync is recorded, but the estimate holds at 1010 and runs on from there, giving 1010.5
  // half a second later and not 1005.5.
  syncer.Sync(at(1005));
  EXPECT_EQ(syncer.GetLastSyncTimestamp(), 1005);
  EXPECT_EQ(syncer.GetEstimatedTimestamp(), 1010);
  clock->seconds += 0.5;
  EXPECT_EQ(syncer.GetEstimatedTime(), at(1010.5));

  syncer.Sync(at(1005), true);
  EXPECT_EQ(syncer.GetEstimatedTimestamp(), 1005);
  syncer.Sync(2000.0);
  EXPECT_EQ(syncer.GetEstimatedTimestamp(), 2000);
  EXPECT_EQ(TimeSyncer(clock, 50.0).GetLastSyncTime(), at(50));
}

}  // namespace
}  // namespace Aldoran::Time
