/*
 * Checks which durations a LoadingTimeHelper sends to analytics for steps kept by context and
 * name.
 */
#include "State/Loading/LoadingTimeHelper.h"

#include "Utilities/Logging/Loggers.h"
#include "support/AnalyticsRecorder.h"
#include "support/FrameworkTest.h"

namespace Tessarin {
namespace {

class LoadingTimeHelperTest : public FrameworkTest {
 protected:
  const std::shared_ptr<AnalyticsRecorder> reports = std::make_shared<AnalyticsRecorder>();
  LoadingTimeHelper helper{reports};
};

TEST_F(LoadingTimeHelperTest, AStepTakesTheRealTimeSinceItLastBegan) {
  // With game time stopped, only real time can add up to the loading time.
  Loop::timeScale = 0;
  helper.BeginStep("app_boot", "login");
  frames(1, 0.25);
  // Beginning again restarts the step: 2 frames of 0.25 give 0.5, where counting from the first
  // begin would give 0.75.
  helper.BeginStep("app_boot", "login");
  frames(2, 0.25);
  EXPECT_TRUE(helper.IsStepRunning("app_boot", "login"));
  helper.EndStep("app_boot", "login");
  ASSERT_EQ(reports->events.size(), 1);
  EXPECT_EQ(reports->lastData.begin()->second,
            Json::parse(R"({"context": "app_boot", "step_name": "login", "loading_time": 0.5})"));
  EXPECT_TRUE(helper.GetCurrentStepsPerContext().empty());
}

TEST_F(LoadingTimeHelperTest, AStepThatNeverBeganIsNotReported) {
  Loggers::ApplicationCore->SetLogEnabled(true);
  helper.BeginStep("app_boot", "login");
  log.expect(
      "Context 'app_boot' doesn't have a start time for step 'music'. Can't send LoadingPerfStatsEvent");
  helper.EndStep("app_boot", "music");
  log.expect("No steps found in context 'worldmap'. Can't send LoadingPerfStatsEvent");
  // Covers an unknown context, after the unknown step in a known one; neither may send anything or
  // end the login step that runs.
  helper.EndStep("worldmap", "login");
  EXPECT_TRUE(reports->events.empty());
  EXPECT_TRUE(helper.IsStepRunning("app_boot", "login"));
}

}  // namespace
}  // namespace Tessarin
