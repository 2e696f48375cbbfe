#include "engine/tasks/Task.h"

#include "support/LoopTest.h"

namespace engine {
namespace {

class TaskTest : public LoopTest {};

Task<int> later(int value) {
  co_await nextFrame();
  co_return value;
}

TEST_F(TaskTest, GoesOnInTheNextFrame) {
  const Task<int> task = later(7);
  EXPECT_THROW(task.result(), StateError);
  frames();
  EXPECT_EQ(task.result(), 7);
}

}  // namespace
}  // namespace engine
