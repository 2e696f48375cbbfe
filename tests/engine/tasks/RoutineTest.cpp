#include "engine/tasks/Routine.h"

#include "support/LoopTest.h"

namespace engine {
namespace {

class RoutineTest : public LoopTest {};

struct Lamp : TaskHost {
  int lit = 0;
  Steps flash(int times) {
    for (int i = 0; i < times; ++i) {
      ++lit;
      co_yield frame;
    }
  }
  Steps twice() {
    co_yield flash(2);
    co_yield seconds(0.1);
    lit = 100;
  }
};

TEST_F(RoutineTest, RunsNestedStepsInPlace) {
  const Owned<Lamp> lamp(new Lamp);
  const auto routine = lamp->startRoutine(lamp->twice());
  EXPECT_EQ(lamp->lit, 1);
  frames();
  EXPECT_EQ(lamp->lit, 2);
  frames(3);
  EXPECT_EQ(lamp->lit, 100);
  EXPECT_TRUE(routine->ended());
}

}  // namespace
}  // namespace engine
