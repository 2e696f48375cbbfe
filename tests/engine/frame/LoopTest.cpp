/*
 * Turns the loop by hand with chosen frame lengths and checks its clocks, fixed steps, posted
 * work, error handling and start-up. Most tests hang callbacks into the tree of steps through
 * at(), which copies the tree, changes the copy and sets it again.
 */
#include "support/LoopTest.h"

#include <thread>

namespace engine {
namespace {

// Adds a callback at the place in the present frame.
void at(LoopPlace place, std::function<void()> callback) {
  LoopStep steps = Loop::steps();
  // Searches the tree depth first and stops at the first step of that type, so the callback is
  // added once. It is a std::function because a lambda can't call itself by its own name.
  const std::function<bool(LoopStep&)> add = [&](LoopStep& step) {
    if (step.type == place) step.callbacks.push_back(callback);
    return step.type == place || (step.parts && std::any_of(step.parts->begin(), step.parts->end(), add));
  };
  ASSERT_TRUE(add(steps));
  Loop::setSteps(std::move(steps));
}

TEST_F(LoopTest, CountsRealAndGameTime) {
  Loop::frame(0.25);
  EXPECT_FLOAT_EQ(Loop::delta(), 0.25f);
  // Game time takes only 1/3 of these 2 seconds, while real time takes them all. Game time ends at
  // 0.25 + 0.333 + 0.2 * 0.5 = 0.683, real time at 0.25 + 2 + 0.2 = 2.45.
  Loop::frame(2);  // longer than a frame may be
  EXPECT_FLOAT_EQ(Loop::delta(), 1.f / 3);
  EXPECT_FLOAT_EQ(Loop::unscaledDelta(), 2);
  Loop::timeScale = 0.5f;
  Loop::frame(0.2);
  EXPECT_FLOAT_EQ(Loop::delta(), 0.1f);
  EXPECT_FLOAT_EQ(Loop::gameTime(), 0.25f + 1.f / 3 + 0.1f);
  EXPECT_FLOAT_EQ(Loop::realTime(), 2.45f);
  EXPECT_EQ(Loop::frameNumber(), 3);
}

TEST_F(LoopTest, FixedStepsFollowTheGameTime) {
  std::vector<float> times;
  at(LoopPlace::ComponentFixedStep, [&] {
    EXPECT_FLOAT_EQ(Loop::delta(), Loop::fixedStep);
    times.push_back(Loop::gameTime());
  });
  // 100 frames of 0.01 make 1 second, which holds 20 steps of 0.05. Within a step the clock shows
  // the step's own time, and afterwards delta is the frame's again.
  frames(100, 0.01);
  ASSERT_EQ(times.size(), 20);
  EXPECT_FLOAT_EQ(times.front(), 0.05f);
  EXPECT_FLOAT_EQ(times.back(), 1);
  EXPECT_FLOAT_EQ(Loop::delta(), 0.01f);

  // Neither stopped time nor a step length of zero may run a step, or loop forever.
  Loop::timeScale = 0;
  frames(10, 0.1);
  Loop::timeScale = 1;
  Loop::fixedStep = 0;
  frames(10, 0.1);
  EXPECT_EQ(times.size(), 20);
  Loop::fixedStep = 0.05f;  // what was left out is not made up for
  // 0.1 holds two steps, so 20 become 22; making up for the second without steps would add 20
  // more.
  frames(1, 0.1);
  EXPECT_EQ(times.size(), 22);
}

TEST_F(LoopTest, AnErrorEndsOnlyItsCallback) {
  int calls = 0;
  at(LoopPlace::Update, [] { throw Error("broken"); });
  at(LoopPlace::Update, [&] { ++calls; });
  log.expect("broken");
  frames();
  EXPECT_EQ(calls, 1);
}

TEST_F(LoopTest, PostedWorkArrivesInTheNextFrame) {
  std::vector<int> arrived;
  // The join makes sure that this work is queued before the rest.
  std::thread([&] { Loop::post([&] { arrived.push_back(Loop::frameNumber()); }); }).join();
  Loop::post([] { throw Error("lost"); });
  // The outer work runs in frame 1 and posts the inner, which must wait for frame 2. The third
  // frame would show work that runs twice.
  Loop::post([&] { Loop::post([&] { arrived.push_back(Loop::frameNumber()); }); });
  log.expect("lost");
  EXPECT_TRUE(arrived.empty());
  frames(3);
  EXPECT_EQ(arrived, (std::vector{1, 2}));
}

void removeStep(LoopStep& from, LoopPlace type) {
  if (!from.parts) return;
  // Goes through every level below the given step, but can't remove that step itself.
  std::erase_if(*from.parts, [&](const LoopStep& part) { return part.type == type; });
  for (LoopStep& part : *from.parts) removeStep(part, type);
}

TEST_F(LoopTest, TheGameMayTakeStepsOut) {
  std::vector<LoopPlace> ran;
  for (const LoopPlace place : {LoopPlace::MouseEvents, LoopPlace::ComponentUpdate, LoopPlace::LateUpdate})
    at(place, [&ran, place] { ran.push_back(place); });
  LoopStep steps = Loop::steps();
  // The callback hung into this step goes with it.
  removeStep(steps, LoopPlace::MouseEvents);
  Loop::setSteps(steps);
  frames();
  EXPECT_EQ(ran, (std::vector{LoopPlace::ComponentUpdate, LoopPlace::LateUpdate}));
}

TEST_F(LoopTest, IsNotTurnedFromInside) {
  at(LoopPlace::Update, [] { Loop::frame(0.1); });
  at(LoopPlace::LateUpdate, [] { Loop::shutDown(); });
  log.expect("Loop::frame inside a frame");
  log.expect("Loop::shutDown inside a frame");
  frames();
}

std::vector<int> startUps;
// The hooks are declared in the reverse of the order in which their phases run, so 1, 2, 3 shows
// that the phase decides and not the declaration.
const LoopHook boot(LoopPlace::StartUpBoot, [] { startUps.push_back(3); });
const LoopHook early(LoopPlace::StartUp, [] { startUps.push_back(2); });
const LoopHook first(LoopPlace::StartUpFrame, [] { startUps.push_back(1); });

TEST_F(LoopTest, StartsUpOnceInPhases) {
  startUps.clear();
  Loop::startUp();
  Loop::startUp();
  EXPECT_EQ(startUps, (std::vector{1, 2, 3}));
}

}  // namespace
}  // namespace engine
