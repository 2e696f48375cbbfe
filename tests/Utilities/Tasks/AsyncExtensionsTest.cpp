/*
 * Checks how frame-driven steps and waits become tasks. The steps advance only while frames()
 * runs, and their outcome shows in the task as completed, failed or cancelled.
 */
#include "Utilities/Tasks/AsyncExtensions.h"

#include "engine/scene/SceneTest.h"

namespace Tessarin {
namespace {

class AsyncExtensionsTest : public engine::SceneTest {
 protected:
  Component& component = SceneObject::create("starter").add<engine::Witness>();
};

TEST_F(AsyncExtensionsTest, ATaskWaitsForTheStepsOfAComponent) {
  const Task<> waiting = StartYieldableTask(component, seconds(0.1));
  // The lambda is called on the spot and gone afterwards. That works because it captures nothing;
  // captures would dangle once the steps resume.
  const Task<> failing = StartYieldableTask(component, []() -> Steps {
    co_yield frame;
    throw IoError("no picture");
  }());
  frames(1);
  EXPECT_FALSE(waiting.done());
  frames(3);
  EXPECT_EQ(waiting.status(), TaskStatus::Completed);
  EXPECT_THROW(failing.result(), IoError);
}

TEST_F(AsyncExtensionsTest, ATaskIsCancelledWithTheComponentThatRunsItsSteps) {
  const Task<> waiting = StartYieldableTask(component, seconds(100));
  // Nobody would advance the steps any more, so the task has to end as cancelled instead of
  // staying open forever.
  component.object().destroy();
  frames(2);
  EXPECT_EQ(waiting.status(), TaskStatus::Cancelled);
}

TEST_F(AsyncExtensionsTest, ATaskEndsWithTheStepsOfNobody) {
  const Task<> waiting = ToTask([]() -> Steps { co_yield seconds(0.1); }());
  frames(1);
  EXPECT_FALSE(waiting.done());
  frames(3);
  // Rethrows if the steps failed, so the bare call is the check.
  waiting.result();
}

TEST_F(AsyncExtensionsTest, WaitsForGameTime) {
  std::stop_source stop;
  const Task<> waiting = TaskUtils::WaitForSeconds(0.2f);
  const Task<> stopped = TaskUtils::WaitForSeconds(100, stop.get_token());
  // At a time scale of 0 no game time passes, however many frames run.
  Loop::timeScale = 0;
  frames(20);
  EXPECT_FALSE(waiting.done());
  Loop::timeScale = 1;
  frames(6);
  EXPECT_EQ(waiting.status(), TaskStatus::Completed);

  EXPECT_FALSE(stopped.done());
  stop.request_stop();
  frames(2);
  EXPECT_EQ(stopped.status(), TaskStatus::Cancelled);
  // Nothing to wait for counts as done at once, even with a token that is already stopped.
  EXPECT_TRUE(TaskUtils::WaitForSeconds(0, stop.get_token()).done());
}

}  // namespace
}  // namespace Tessarin
