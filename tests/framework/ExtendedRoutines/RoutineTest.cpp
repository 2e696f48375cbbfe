/*
 * Takes a routine through start, pause, cancel, finish and failure, and checks what it tells, in
 * which order, and how its task ends. Worker writes both its callbacks and its overridden hooks
 * into one story, so a test can compare the whole sequence, and it throws from the hooks a test
 * picks. Later tests turn to waiting in real time, to the null-tolerant helpers, and to actions
 * that run on this thread or on another one.
 */
#include "framework/ExtendedRoutines/Routine.h"

#include <thread>

#include "framework/ErrorCollector.h"
#include "framework/ExtendedRoutines/ActionRoutine.h"
#include "framework/ExtendedRoutines/ThreadedActionRoutine.h"
#include "framework/ExtendedRoutines/WaitForRealSeconds.h"
#include "support/LoopTest.h"

namespace Aldoran::ExtendedRoutines {
namespace {

using Story = std::vector<std::string>;

// Tells what it is called for, and fails where a test wants it.
class Worker : public Routine {
 public:
  using Routine::Finish;
  using Routine::Throw;

  Story story;
  std::string failsIn;

  // The callbacks share the story with the hooks below, which shows that each callback comes
  // before the hook for the same change.
  Worker() : Routine("Dig") {
    OnStartedCallback.add(this, [this] { story.emplace_back("start"); });
    OnCanceledCallback.add(this, [this] { story.emplace_back("cancel"); });
    OnFinishedCallback.add(this, [this] { story.emplace_back("finish"); });
    OnDisposedCallback.add(this, [this] { story.emplace_back("dispose"); });
    OnPausedCallback.add(this, [this](bool pause) { story.emplace_back(pause ? "pause" : "resume"); });
    OnExceptionCallback.add(this, [this](const auto&) { story.emplace_back("exception"); });
  }

 protected:
  void OnStarted() override { Tell("OnStarted"); }
  void OnCanceled() override { Tell("OnCanceled"); }
  void OnFinished() override { Tell("OnFinished"); }
  void OnDisposed() override { Tell("OnDisposed"); }
  void OnException(const std::exception_ptr&) override { Tell("OnException"); }
  void OnPaused(bool) override { Tell("OnPaused"); }

 private:
  void Tell(const std::string& hook) {
    story.push_back(hook);
    // The hook is recorded before it throws, so a failing one still appears in the story. The
    // search is for a substring, which lets one string name several hooks, as in "OnCanceled
    // OnDisposed".
    if (failsIn.find(hook) != std::string::npos) throw Error(hook + " stumbled");
  }
};

class ExtendedRoutineTest : public LoopTest {
 protected:
  std::shared_ptr<Worker> worker = std::make_shared<Worker>();
};

TEST_F(ExtendedRoutineTest, TellsEachChangeOnce) {
  for (int i = 0; i < 2; ++i) {
    worker->Start();
    worker->Pause();
  }
  worker->Resume();
  const Task<> task = worker->GetTask();
  // Neither the second Cancel nor the Start after it may add to the story: a routine that has
  // ended stays ended.
  for (int i = 0; i < 2; ++i) worker->Cancel();
  worker->Start();
  EXPECT_EQ(worker->story, (Story{"start", "OnStarted", "pause", "OnPaused", "resume", "OnPaused", "cancel",
                                  "OnCanceled", "finish", "OnFinished", "dispose", "OnDisposed"}));
  EXPECT_EQ(task.status(), TaskStatus::Cancelled);
}

TEST_F(ExtendedRoutineTest, IsCancelledCompletelyEvenIfHooksFail) {
  worker->failsIn = "OnCanceled OnDisposed";
  try {
    // The error from OnCanceled must not keep the later hooks from running. Both errors are
    // collected and thrown together at the end.
    worker->Cancel();
    ADD_FAILURE() << "no error";
  } catch (const AggregateError& error) {
    EXPECT_EQ(error.Errors.size(), 2);
    EXPECT_STREQ(error.what(),
                 "2 errors; engine::Error: OnCanceled stumbled; engine::Error: OnDisposed stumbled");
  }
  EXPECT_TRUE(worker->IsFinished() && worker->IsDisposed());
}

TEST_F(ExtendedRoutineTest, WhoeverAwaitsItGoesOnEvenIfItsLastHookFails) {
  worker->failsIn = "OnFinished";
  // The hook's error reaches the caller of Finish, while the task still completes, so whoever
  // awaits it isn't stuck.
  EXPECT_THROW(worker->Finish(), Error);
  EXPECT_EQ(worker->GetTask().status(), TaskStatus::Completed);
}

TEST_F(ExtendedRoutineTest, AFailureEndsItAndIsLogged) {
  worker->failsIn = "OnException";
  log.expect("Dig (Worker) failed: engine::Error: first");
  log.expect("OnException stumbled");
  // Throw itself doesn't throw. The routine's own error and the one from its OnException hook both
  // go to the log.
  worker->Throw(std::make_exception_ptr(Error("first")));
  EXPECT_EQ(worker->story,
            (Story{"exception", "OnException", "finish", "OnFinished", "dispose", "OnDisposed"}));
  EXPECT_THROW(worker->GetTask().result(), Error);
  EXPECT_THROW(worker->isOver(), RoutineException);

  worker->failsIn.clear();
  log.expect("second");
  const auto first = worker->GetException();
  // A routine that has already failed only logs a further error and keeps the first.
  worker->Throw(std::make_exception_ptr(Error("second")));
  EXPECT_EQ(worker->GetException(), first);
}

TEST_F(ExtendedRoutineTest, SafeCancelTakesNoneAndFinishedOnes) {
  EXPECT_FALSE(SafeCancel(nullptr));
  EXPECT_TRUE(SafeFinished(nullptr));
  EXPECT_FALSE(SafeFinished(worker));
  EXPECT_TRUE(SafeCancel(worker));
  EXPECT_FALSE(SafeCancel(worker));
}

TEST_F(ExtendedRoutineTest, RealSecondsPassInAPause) {
  Loop::timeScale = 0;
  // The half second counts from the first isOver. The ten frames before it don't matter, the next
  // four make 0.4 seconds, and the fifth reaches 0.5.
  WaitForRealSeconds wait(0.5f);
  frames(10, 0.1);
  EXPECT_FALSE(wait.isOver());
  frames(4, 0.1);
  EXPECT_FALSE(wait.isOver());
  frames(1, 0.1);
  EXPECT_TRUE(wait.isOver());
}

TEST_F(ExtendedRoutineTest, ActionsRunWhereTheyShould) {
  const auto here = std::this_thread::get_id();
  std::thread::id calledOn;
  const auto action = [&] { calledOn = std::this_thread::get_id(); };
  ActionRoutine(action).Start();
  EXPECT_EQ(calledOn, here);

  // Nobody calls Start here; asking isOver is enough. The thread id is read only after the routine
  // is over.
  ThreadedActionRoutine elsewhere(action);
  while (!elsewhere.isOver()) std::this_thread::yield();
  EXPECT_NE(calledOn, here);
}

TEST_F(ExtendedRoutineTest, AnErrorOnAnotherThreadFailsTheRoutineHere) {
  ThreadedActionRoutine routine([] { throw Error("far away"); });
  log.expect("far away");
  while (!routine.isOver()) std::this_thread::yield();
  EXPECT_THROW(routine.GetTask().result(), Error);
}

}  // namespace
}  // namespace Aldoran::ExtendedRoutines
