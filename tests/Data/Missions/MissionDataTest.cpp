/*
 * Exercises three small pieces of mission state: the buffer ratio picked for a direction, the
 * counter of an objective and a record of movement. The last two report through events, and the
 * tests record what was told, so a superfluous event fails as surely as a lost one.
 */
#include <gtest/gtest.h>

#include "Data/Missions/MovementStateData.h"
#include "Data/Missions/ObjectiveProgress.h"
#include "Data/Missions/OffscreenBufferRatios.h"

namespace Tessarin {
namespace {

TEST(OffscreenBufferRatiosTest, TheSideOfADirection) {
  // Distinct values reveal which side was picked. A boundary angle belongs to the side before it:
  // 45 is still Right and 46 is Up. Angles outside one turn wrap, so -90 counts as 270 and gives
  // Down, and -400 counts as 320 and gives Right.
  constexpr OffscreenBufferRatios ratios = {.Up = 1, .Down = 2, .Left = 3, .Right = 4};
  for (const auto& [angle, ratio] : std::map<float, float>{{45, 4},
                                                           {46, 1},
                                                           {135, 1},
                                                           {136, 3},
                                                           {225, 3},
                                                           {226, 2},
                                                           {315, 2},
                                                           {316, 4},
                                                           {0, 4},
                                                           {-90, 2},
                                                           {-400, 4},
                                                           {405, 4}})
    EXPECT_EQ(ratios.GetOffscreenBufferRatioClosestToAngle(angle), ratio) << angle;
  EXPECT_EQ(ratios.GetMinimum(), 1);
  EXPECT_EQ(ratios.GetMaximum(), 4);
}

TEST(ObjectiveProgressTest, EndsWhenItIsCompletedOrFailed) {
  Tracked listener;
  std::string told;
  ObjectiveProgress progress(3, 1);
  progress.OnProgressUpdated.add(&listener, [&](std::int32_t count, bool failed) {
    told += std::to_string(count) + (failed ? "x " : " ");
  });
  // The count starts at 1 of 3, so the first two calls tell 2 and 3 and the other two tell
  // nothing. Failing afterwards tells the same count once more, marked as failed, and ends all
  // counting.
  for (int i = 0; i < 4; ++i) progress.Increment();
  EXPECT_TRUE(progress.IsFullyCompleted());
  progress.SetAsFailed();
  EXPECT_FALSE(progress.IsFullyCompleted());
  progress.Increment();
  EXPECT_EQ(told, "2 3 3x ");
}

TEST(MovementStateDataTest, TellsOnlyChanges) {
  Tracked listener;
  int changes = 0;
  MovementStateData data;
  data.OnChanged.add(&listener, [&](const MovementStateData&) { ++changes; });
  data.SetMovementState(MovementState::Running);
  data.SetMovementState(MovementState::Running);
  data.SetMovementState(MovementState::Dashing);
  data.SetDashState(DashState::InUse);
  data.SetDashState(DashState::InUse);
  // The previous state is Running, not the state before it, because setting Running twice changed
  // nothing. The three changes are Running, Dashing and InUse.
  EXPECT_EQ(data.GetPreviousMovementState(), MovementState::Running);
  EXPECT_EQ(changes, 3);
}

}  // namespace
}  // namespace Tessarin
