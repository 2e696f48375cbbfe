/*
 * Checks how tasks run, end and pass on their results. A task runs inside the call up to its first
 * incomplete await and is resumed by the loop in later frames, so the tests count frames and ask
 * for done(), status() or result() in between. With zero frames, afterFrames and failAfter give a
 * task that has ended on return. The later tests cover who keeps or ends a coroutine, and answers
 * from other threads.
 */
#include "engine/tasks/Task.h"

#include <thread>

#include "engine/tasks/TaskSource.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

// The compiler refuses coroutines whose parameters may be gone when they go on.
struct Hero : TaskHost {};
struct Shop : Service {};
struct Plain {
  int value;
};
// References pass for hosts and services, since a host ends its coroutines and a service lives
// until they have ended. Views, other references and raw pointers promise nothing of the kind, not
// even a pointer to a host.
static_assert(detail::parametersAreSafe<>);
static_assert(
    detail::parametersAreSafe<Hero&, int, std::string, Ref<Hero>, std::shared_ptr<Shop>, void (*)()>);
static_assert(detail::parametersAreSafe<const Shop&>);
static_assert(!detail::parametersAreSafe<Plain&>);
static_assert(!detail::parametersAreSafe<int, const std::string&>);
static_assert(!detail::parametersAreSafe<std::string_view>);
static_assert(!detail::parametersAreSafe<std::span<const int>>);
static_assert(!detail::parametersAreSafe<Hero&, Hero*>);

Task<int> afterFrames(int frames, int result) {
  for (int i = 0; i < frames; ++i) co_await nextFrame();
  co_return result;
}
Task<int> failAfter(int frames) {
  for (int i = 0; i < frames; ++i) co_await nextFrame();
  throw Error("sold out");
}
Task<int> add(Task<int> a, Task<int> b) { co_return co_await a + co_await b; }

class TaskTest : public LoopTest {};

TEST_F(TaskTest, RunsThroughWhatIsCompleteAndWaitsForTheRest) {
  EXPECT_EQ(add(afterFrames(0, 1), afterFrames(0, 2)).result(), 3);

  const Task<int> slow = afterFrames(2, 1);
  // Both arguments share one task, which may be awaited twice: 1 + 1 after its two frames.
  const Task<int> twice = add(slow, slow);
  EXPECT_THROW(twice.result(), StateError);
  frames(1);
  EXPECT_FALSE(twice.done());
  frames(1);
  EXPECT_EQ(twice.result(), 2);
}

TEST_F(TaskTest, TheNextFrameIsNeverThePresentOne) {
  std::optional<Task<int>> task;
  Loop::post([&] { task = afterFrames(1, 0); });  // before the tasks' turn
  frames(1);
  EXPECT_FALSE(task->done());
  frames(1);
  EXPECT_TRUE(task->done());
}

TEST_F(TaskTest, DelaysCountRealTimeAndEndInALaterFrame) {
  Loop::timeScale = 0;
  const Task<> second = delay(1000);
  const Task<> none = delay(0);
  EXPECT_FALSE(none.done());
  // Nine frames of 0.1 make 0.9 seconds, short of the 1000 milliseconds; the tenth completes them,
  // whatever the time scale.
  frames(9, 0.1);
  EXPECT_TRUE(none.done());
  EXPECT_FALSE(second.done());
  frames(1, 0.1);
  EXPECT_TRUE(second.done());
}

TEST_F(TaskTest, CompletingASourceResumesNobodyInsideTheCall) {
  const TaskSource<int> source;
  const Task<int> sum = add(source.task(), afterFrames(0, 1));
  source.complete(5);
  // The first answer counts and later ones are ignored: 5 + 1 gives 6, where this one would give
  // 7.
  source.complete(6);
  source.fail(std::make_exception_ptr(Error("too late")));
  EXPECT_FALSE(sum.done());
  frames();
  EXPECT_EQ(sum.result(), 6);
}

TEST_F(TaskTest, AFailureNobodyHasSeenIsLoggedOnce) {
  log.expect("sold out");
  forget(failAfter(1));
  // The failure passes through two tasks but is logged once, as add has seen the inner one's. With
  // the line above, that makes the two expected; result() and error() below count as seeing.
  forget(add(failAfter(1), afterFrames(0, 1)));
  log.expect("sold out");
  EXPECT_THROW(failAfter(0).result(), Error);
  EXPECT_TRUE(failAfter(0).error());
  frames(2);
}

TEST_F(TaskTest, EndsCancelledByATokenByALostSourceAndByAShutDown) {
  std::stop_source stop;
  const auto wait = [](std::stop_token token) -> Task<> { co_await delay(9000, token); };
  const Task<> stopped = wait(stop.get_token());
  // The source is a temporary that goes at the end of this statement without having answered.
  const Task<> lost = TaskSource<>().task();
  const Task<> left = wait({});
  std::thread([&] { stop.request_stop(); }).join();
  frames();
  EXPECT_EQ(stopped.status(), TaskStatus::Cancelled);
  EXPECT_THROW(stopped.result(), TaskCancelled);
  EXPECT_EQ(lost.status(), TaskStatus::Cancelled);
  EXPECT_EQ(delay(1, stop.get_token()).status(), TaskStatus::Cancelled);
  EXPECT_EQ(left.status(), TaskStatus::Running);
  Loop::shutDown();
  EXPECT_EQ(left.status(), TaskStatus::Cancelled);
}

TEST_F(TaskTest, WaitsForAllOrForTheFirst) {
  const auto all = whenAll(std::vector{afterFrames(2, 1), afterFrames(0, 2), afterFrames(1, 3)});
  const auto first = whenAny(std::vector{afterFrames(2, 1), afterFrames(1, 2)});
  // whenAll waits for all three even after two have gone wrong, and then the error outweighs the
  // cancellation, though that stands first.
  const auto failed = whenAll(std::vector{TaskSource<int>().task(), failAfter(1), afterFrames(2, 1)});
  const auto cancelled = whenAll(std::vector{TaskSource<>().task(), delay(0)});
  frames(1);
  // The answer is the index of the task that ended first, not its result, which would be 2.
  EXPECT_EQ(first.result(), 1);
  EXPECT_FALSE(all.done() || failed.done());
  frames(1);
  EXPECT_EQ(all.result(), (std::vector{1, 2, 3}));
  EXPECT_THROW(failed.result(), Error);
  EXPECT_EQ(cancelled.status(), TaskStatus::Cancelled);
  EXPECT_TRUE(whenAll(std::vector<Task<>>()).done());
}

class Keeper : public Service {
 public:
  Task<> work() { co_await nextFrame(); }
};

TEST_F(TaskTest, AServiceLivesUntilItsCoroutinesHaveEnded) {
  auto keeper = std::make_shared<Keeper>();
  const std::weak_ptr<Keeper> weak = keeper;
  forget(keeper->work());
  keeper = nullptr;
  EXPECT_FALSE(weak.expired());
  frames();
  EXPECT_TRUE(weak.expired());
}

class Worker : public TaskHost {
 public:
  std::vector<int>* ended = nullptr;
  Task<> work(int number) {
    // The guard runs while the host is ending. If a coroutine could still start in it, that one's
    // own guard would add 12 or 11 to the list.
    const OnExit done([this, number] {
      ended->push_back(number);
      forget(work(number + 10));  // nothing starts any more
    });
    co_await delay(9000);
  }
};

TEST_F(TaskTest, AHostsCoroutinesEndBeforeItNewestFirst) {
  std::vector<int> ended;
  Owned<Worker> worker(new Worker);
  worker->ended = &ended;
  const Task<> first = worker->work(1);
  forget(worker->work(2));
  const auto follow = [](Task<> task) -> Task<> { co_await task; };
  const Task<> follower = follow(first);
  worker = nullptr;
  EXPECT_EQ(ended, (std::vector{2, 1}));
  EXPECT_EQ(first.status(), TaskStatus::Cancelled);
  // A coroutine outside the host isn't resumed inside the assignment; it learns of the
  // cancellation in the next frame.
  EXPECT_EQ(follower.status(), TaskStatus::Running);
  frames();
  EXPECT_EQ(follower.status(), TaskStatus::Cancelled);
}

Task<int> countReady(int times) {
  int sum = 0;
  for (int i = 0; i < times; ++i) sum += co_await afterFrames(0, 1);
  co_return sum;
}
// Nests depth + 1 tasks, of which the innermost waits a frame. With a depth of 500, the answers
// then have to travel all the way out within that one frame.
Task<int> countDeep(int depth) {
  co_return depth == 0 ? co_await afterFrames(1, 0) : 1 + co_await countDeep(depth - 1);
}

TEST_F(TaskTest, TheStackDoesNotGrowWithTheNumberOfAwaits) {
  EXPECT_EQ(countReady(100'000).result(), 100'000);
  const Task<int> deep = countDeep(500);
  frames();
  EXPECT_EQ(deep.result(), 500);
}

Task<int> sumUp(std::vector<Task<int>> answers) {
  // Units count answers, thousands failures and millions cancellations, so one number tells them
  // apart as long as each count stays below 1000.
  int sum = 0;
  for (const Task<int>& answer : answers) {
    try {
      sum += co_await answer;
    } catch (const Error&) { sum += 1000; } catch (const TaskCancelled&) {
      sum += 1'000'000;
    }
  }
  co_return sum;
}

TEST_F(TaskTest, SourcesAreAnsweredFailedAndLostByOtherThreads) {
  std::vector<Task<int>> answers;
  std::vector<std::thread> threads;
  for (int thread = 0; thread < 4; ++thread) {
    std::vector<TaskSource<int>> sources(300);
    for (const auto& source : sources) answers.push_back(source.task());
    threads.emplace_back([sources = std::move(sources)]() mutable {
      for (std::size_t i = 0; i < sources.size(); ++i) {
        // Moved out of the vector so that it goes at the end of this round; where i % 3 is 2, it
        // goes unanswered and its task is cancelled. Each thread makes 100 of each kind, so four
        // make 400.
        const TaskSource<int> source = std::move(sources[i]);
        if (i % 3 == 0) source.complete(1);
        if (i % 3 == 1) source.fail(std::make_exception_ptr(Error("no")));
      }
    });
  }
  const Task<int> sum = sumUp(std::move(answers));
  while (!sum.done()) frames();
  for (std::thread& thread : threads) thread.join();
  EXPECT_EQ(sum.result(), 400 * 1'001'001);
}

}  // namespace
}  // namespace engine
