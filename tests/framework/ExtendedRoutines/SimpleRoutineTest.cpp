/*
 * Runs coroutine steps as routines and checks when they begin, pause, go on and are cleaned up.
 * The steps report through tell into a story that all tests share, and told hands it out and
 * empties it, so each check sees only what is new since the last one. The fixture clears it before
 * each test and offers a scene object with a component as host. Time moves only when a test calls
 * frames. The last tests combine several steps one after the other, side by side, or with their
 * errors held back.
 */
#include "framework/ExtendedRoutines/SimpleRoutine.h"

#include "engine/scene/SceneObject.h"
#include "framework/ExtendedRoutines/IterativeRoutine.h"
#include "framework/ExtendedRoutines/NoThrow.h"
#include "framework/ExtendedRoutines/ParallelRoutine.h"
#include "support/LoopTest.h"

namespace Aldoran::ExtendedRoutines {
namespace {

using Story = std::vector<std::string>;
Story story;
void tell(const std::string& text) { story.push_back(text); }
// Leaves an empty story behind, so a second call in a row returns nothing.
Story told() { return std::exchange(story, {}); }

// The name is taken by value because the coroutine outlives the call that made it. The guard comes
// first, so "left" is told at the very end, and also when the steps are dropped while they wait.
Steps work(std::string name, Wait wait = frame) {
  const OnExit left([name] { tell("left " + name); });
  tell("began " + name);
  co_yield wait;
  tell("ended " + name);
}
// Yields once before it throws, so the error comes in a later frame and not inside the call that
// starts the routine.
Steps fail() {
  co_yield frame;
  throw Error("stumbled");
}
// Takes whatever can be yielded: other steps, a routine or a wait. "went on" is told only if the
// awaited thing lets these steps continue.
template <class T>
Steps waitFor(T awaited) {
  co_yield std::move(awaited);
  tell("went on");
}

struct Part : Component {
  Steps play() {
    co_yield seconds(9);
    tell("never");
  }
};

class SimpleRoutineTest : public LoopTest {
 protected:
  SimpleRoutineTest() { story.clear(); }
  SceneObject& object = SceneObject::create("host");
  Part& host = object.add<Part>();
};

TEST_F(SimpleRoutineTest, LivesAsLongAsItsSteps) {
  // Only the task is kept. The routine has to stay alive by itself until its steps have ended.
  const Task<> task = SimpleRoutine::StartRoutine(work("it"))->GetTask();
  EXPECT_EQ(told(), (Story{"began it"})) << "inside the call";
  frames();
  EXPECT_EQ(told(), (Story{"ended it", "left it"}));
  EXPECT_EQ(task.status(), TaskStatus::Completed);
}

TEST_F(SimpleRoutineTest, AnErrorFailsIt) {
  // The error arises in the inner steps and passes through the waiting ones, so "went on" is never
  // told and the outer routine fails under its given name.
  const auto routine = SimpleRoutine::StartRoutine(waitFor(fail()), "Intro");
  log.expect("Intro (SimpleRoutine) failed: engine::Error: stumbled");
  frames(2);
  EXPECT_TRUE(routine->DidThrow() && routine->IsFinished());
  EXPECT_EQ(told(), Story());
}

TEST_F(SimpleRoutineTest, CancellingRunsTheCleanUp) {
  const auto routine = SimpleRoutine::StartRoutine(waitFor(work("it")));
  routine->OnDisposedCallback.add(routine.get(), [] { tell("disposed"); });
  EXPECT_TRUE(SafeCancel(routine));
  // The steps are cleaned up before the routine says that it is disposed, so their guards still
  // run ahead of that callback.
  EXPECT_EQ(told(), (Story{"began it", "left it", "disposed"}));
  EXPECT_EQ(routine->GetTask().status(), TaskStatus::Cancelled);
  // A routine without any steps counts as cancelled at once.
  EXPECT_TRUE(SimpleRoutine::StartRoutine(Steps())->IsCanceled());
}

// The steps need their own routine, which exists only once StartRoutine has returned. The shared
// box is filled then, and the first yield makes sure that it isn't read earlier. It holds a weak
// pointer, so the routine doesn't keep itself alive.
Steps cancelSelf(std::shared_ptr<std::weak_ptr<SimpleRoutine>> self) {
  const OnExit left([] { tell("left"); });
  co_yield frame;
  // Cancelling doesn't cut the running step short. It goes on to its next yield, hence "cancelled"
  // before "left", and is dropped there.
  self->lock()->Cancel();
  tell("cancelled");
  co_yield frame;
  tell("never");
}

TEST_F(SimpleRoutineTest, MayBeCancelledFromWithinAndByWhoHearsOfItsStart) {
  const auto self = std::make_shared<std::weak_ptr<SimpleRoutine>>();
  *self = SimpleRoutine::StartRoutine(cancelSelf(self));
  frames(2);
  EXPECT_EQ(told(), (Story{"cancelled", "left"}));
  EXPECT_TRUE(self->expired());

  const auto routine = std::make_shared<SimpleRoutine>(work("it"));
  // The cancel comes before the first step, so not even "left" is told: the guard was never made.
  routine->OnStartedCallback.add(routine.get(), &SimpleRoutine::Cancel);
  routine->Start();
  EXPECT_TRUE(routine->IsCanceled());
  EXPECT_EQ(told(), Story());
}

TEST_F(SimpleRoutineTest, FollowsItsHost) {
  const auto routine = SimpleRoutine::StartRoutine(work("it", seconds(9)), "", &host);
  // Disabling the host pauses the routine. Once the host is enabled again, the steps go on in the
  // next frame, although most of the nine seconds are still to come.
  host.setEnabled(false);
  frames();
  EXPECT_TRUE(routine->IsPaused());
  host.setEnabled(true);
  frames();
  EXPECT_EQ(told(), (Story{"began it", "ended it", "left it"})) << "without the rest of the wait";

  bool open = false;
  // A condition is different from a time: it is asked again after the pause, and as open stays
  // false, the routine keeps waiting.
  const auto patient = SimpleRoutine::StartRoutine(waitFor(until([&] { return open; })), "", &host);
  object.setActive(false);
  frames();
  object.setActive(true);
  frames();
  EXPECT_FALSE(patient->IsPaused());
  EXPECT_EQ(told(), Story()) << "what it waits for has not come";

  object.destroy();
  frames(2);
  EXPECT_TRUE(patient->IsCanceled());
}

TEST_F(SimpleRoutineTest, BeginsWhenItsHostIsActiveAndNobodyPausesIt) {
  object.setActive(false);
  SimpleRoutine::StartRoutine(work("it"), "", &host);
  const auto paused = std::make_shared<SimpleRoutine>(work("paused"));
  const auto both = std::make_shared<SimpleRoutine>(work("both"), "", &host);
  // The routine without a host is held back only by its pause, the other one by its pause and by
  // the inactive host.
  for (const auto& routine : {paused, both}) {
    routine->Pause();
    routine->Start();
  }
  frames(2);
  EXPECT_EQ(told(), Story());
  // Cancelled before it began, so nothing of "both" ever shows up in the story.
  both->Cancel();
  object.setActive(true);
  frames();
  EXPECT_EQ(told(), (Story{"began it"}));
  paused->Resume();
  frames();
  EXPECT_EQ(told(), (Story{"ended it", "left it", "began paused"}));
}

TEST_F(SimpleRoutineTest, EndsWithTheOwnerOfItsSteps) {
  // The routine gets no host here. It ends because its steps are a member coroutine of a component
  // that is destroyed.
  const auto routine = SimpleRoutine::StartRoutine(host.play());
  object.destroy();
  frames(2);
  EXPECT_TRUE(routine->IsCanceled());
}

TEST_F(SimpleRoutineTest, ARoutineThatItWaitsForIsStartedPausedAndCancelledWithIt) {
  const auto inner = std::make_shared<SimpleRoutine>(work("inner"));
  // The inner routine was only made, not started; waiting for it starts it within the same call.
  const auto outer = SimpleRoutine::StartRoutine(waitFor(inner));
  EXPECT_EQ(told(), (Story{"began inner"}));
  outer->Pause();
  EXPECT_TRUE(inner->IsPaused());
  // This frame would have ended the inner steps, but the pause has been passed on to them.
  frames();
  outer->Resume();
  frames(2);
  EXPECT_EQ(told(), (Story{"ended inner", "left inner", "went on"}));

  const auto endless = std::make_shared<SimpleRoutine>(work("endless", seconds(99)));
  SimpleRoutine::StartRoutine(waitFor(endless))->Cancel();
  EXPECT_TRUE(endless->IsCanceled());
}

TEST_F(SimpleRoutineTest, IsCancelledWhenTheProgramEnds) {
  const auto routine = SimpleRoutine::StartRoutine(waitFor(work("it")), "", &host);
  // The guards still run at shutdown, so "left it" is told even though no frame follows.
  Loop::shutDown();
  EXPECT_TRUE(routine->IsCanceled());
  EXPECT_EQ(told(), (Story{"began it", "left it"}));
}

TEST_F(SimpleRoutineTest, AllOfOneHostCanBeCancelled) {
  Part& other = object.add<Part>();
  const auto first = SimpleRoutine::StartRoutine(work("a"), "", &host);
  const auto second = SimpleRoutine::StartRoutine(work("b"), "", &host);
  const auto third = SimpleRoutine::StartRoutine(work("c"), "", &other);
  // The match is by component, not by scene object: the third routine belongs to another component
  // on the same object and goes on.
  SimpleRoutine::CancelAll(host);
  EXPECT_TRUE(first->IsCanceled() && second->IsCanceled());
  EXPECT_FALSE(third->IsCanceled());
}

// The first part needs one frame and the last one 0.15 seconds, so the last outlives the others.
// The middle part is up to the test.
std::vector<Steps> threeParts(Steps second) {
  std::vector<Steps> parts;
  parts.push_back(work("a"));
  parts.push_back(std::move(second));
  parts.push_back(work("c", seconds(0.15)));
  return parts;
}

TEST_F(SimpleRoutineTest, OneAfterTheOther) {
  const auto routine = std::make_shared<IterativeRoutine>(threeParts(work("b")));
  routine->Start();
  // The next part begins in the frame in which the one before it ends. The first frame ends a and
  // begins b, the second ends b and begins c.
  frames(2);
  EXPECT_EQ(told(), (Story{"began a", "ended a", "left a", "began b", "ended b", "left b", "began c"}));
  frames(3);
  EXPECT_TRUE(routine->IsFinished() && !routine->IsCanceled());
}

TEST_F(SimpleRoutineTest, SideBySideUntilTheLastOneEnds) {
  // The failing part is only logged. The whole waits for the slowest part and then finishes
  // without an error of its own.
  const auto routine = std::make_shared<ParallelRoutine>(threeParts(fail()));
  log.expect("stumbled");
  routine->Start();
  EXPECT_EQ(told(), (Story{"began a", "began c"}));
  frames(2);
  EXPECT_FALSE(routine->IsFinished());
  frames();
  EXPECT_TRUE(routine->IsFinished() && !routine->DidThrow());

  const auto cancelled = std::make_shared<ParallelRoutine>(threeParts(work("b")));
  EXPECT_EQ(cancelled->GetRoutines().size(), 3u);
  cancelled->Start();
  cancelled->Cancel();
  EXPECT_TRUE(cancelled->IsCanceled() && cancelled->GetRoutines().back()->IsCanceled());
  // With no parts there is nothing to wait for, so it finishes inside Start.
  const auto empty = std::make_shared<ParallelRoutine>(std::vector<Steps>());
  empty->Start();
  EXPECT_TRUE(empty->IsFinished());
}

TEST_F(SimpleRoutineTest, StepsWhoseErrorsOnlyEndThem) {
  SimpleRoutine::StartRoutine(waitFor(NoThrow(fail())));
  // With a handler the error goes there and not to the log, which is why "stumbled" is expected
  // just once for the two routines.
  SimpleRoutine::StartRoutine(waitFor(NoThrow(fail(), [](const auto& error) { tell(errorText(error)); })));
  log.expect("stumbled");
  frames();
  EXPECT_EQ(told(), (Story{"went on", "engine::Error: stumbled", "went on"}));

  // Steps that end with their owner also count as ended here, so the outer ones go on and aren't
  // cancelled.
  SimpleRoutine::StartRoutine(waitFor(NoThrow(host.play())));
  object.destroy();
  frames(2);
  EXPECT_EQ(told(), (Story{"went on"}));
}

TEST_F(SimpleRoutineTest, AParallelRoutineLivesAsLongAsItsPartsRun) {
  // Only a weak pointer is held, so it is the running parts that keep the routine alive. Its task
  // is fetched at once because the routine is gone by the end.
  const std::weak_ptr routine = ParallelRoutine::StartRoutine(threeParts(work("b")));
  const Task<> end = routine.lock()->GetTask();
  frames(5);
  EXPECT_EQ(end.status(), TaskStatus::Completed);
  EXPECT_TRUE(routine.expired());
}

}  // namespace
}  // namespace Aldoran::ExtendedRoutines
