/*
 * Changes two Static values, shuts the loop down and checks that both are back at their start.
 */
#include "engine/frame/Static.h"

#include "support/LoopTest.h"

namespace engine {
namespace {

using StaticTest = LoopTest;

TEST_F(StaticTest, ItsValueLastsUntilAllTasksHaveEndedAndThenIsAsAtFirst) {
  static Static<int> count{7};
  Static<std::unique_ptr<int>> owner;
  *count = 1;
  *owner = std::make_unique<int>(2);
  Routine::start([]() -> Steps {
    const OnExit lastWord([] { *count = 99; });
    co_yield seconds(100);
  }());
  frames(3);
  EXPECT_EQ(*count, 1);

  // Ending the routine writes 99, so the reset to 7 has to come after it.
  Loop::shutDown();
  EXPECT_EQ(*count, 7);
  EXPECT_FALSE(*owner);
}

}  // namespace
}  // namespace engine
