/*
 * Checks that pausing stops game time and physics steps, and that pauses are not counted.
 */
#include "Utilities/Time/TimeController.h"

#include "support/LoopTest.h"

namespace Tessarin {
namespace {

using TimeControllerTest = engine::LoopTest;

TEST_F(TimeControllerTest, OneResumeEndsAllPauses) {
  TimeController& time = TimeController::Instance();
  std::vector<TimeController::State> states;
  time.OnStateUpdated.add(&log, [&](TimeController::State state) { states.push_back(state); });
  time.SetTargetFrameRate(60);
  EXPECT_EQ(Loop::targetFrameRate, 60);
  // The step is remembered through the pause, where it is 0, and comes back on resuming.
  EXPECT_FLOAT_EQ(Loop::fixedStep, 0.025f);

  time.PauseGame();
  time.PauseGame();
  frames(3);
  EXPECT_EQ(Loop::fixedStep, 0);
  EXPECT_EQ(Loop::gameTime(), 0);

  time.ResumeGame();
  frames(2);
  EXPECT_FLOAT_EQ(Loop::fixedStep, 0.025f);
  EXPECT_FLOAT_EQ(Loop::gameTime(), 0.1f);
  using enum TimeController::State;
  // Each pause call is reported, even the second one, which changes nothing.
  EXPECT_EQ(states, (std::vector{Paused, Paused, Normal}));
}

}  // namespace
}  // namespace Tessarin
