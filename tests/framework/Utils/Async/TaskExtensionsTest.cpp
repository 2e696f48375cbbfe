#include "framework/Utils/Async/TaskExtensions.h"

#include "framework/ExtendedRoutines/AsyncOperation.h"
#include "framework/ExtendedRoutines/SimpleRoutine.h"
#include "support/LoopTest.h"

namespace Aldoran {
namespace {

class TaskExtensionsTest : public LoopTest {
 protected:
  TaskSource<int> source;
  std::vector<std::string> errors;
  ErrorHandler collect = [this](const std::exception_ptr& error) { errors.push_back(errorText(error)); };
  static std::exception_ptr stumble() { return std::make_exception_ptr(Error("stumbled")); }
};

TEST_F(TaskExtensionsTest, AFailureIsLoggedAtOnceAlsoWhenTheTaskIsKept) {
  const std::optional<Task<int>> kept = source.task();
  Catch(*kept);
  EXPECT_FALSE(CompletedSuccessfully(kept));
  source.fail(stumble());
  frames();
  EXPECT_TRUE(log.contains("stumbled"));
  log.expect("stumbled");
  EXPECT_FALSE(CompletedSuccessfully(kept));
}

TEST_F(TaskExtensionsTest, OnlyRunAsyncTakesACancellationForAnError) {
  Catch(source.task());
  Catch(source.task(), collect);
  source.cancel();
  frames();
  EXPECT_TRUE(errors.empty());
  RunAsync(source.task(), collect);
  EXPECT_EQ(errors, (std::vector<std::string>{"engine::TaskCancelled: cancelled"}));
}

TEST_F(TaskExtensionsTest, AnErrorOfTheHandlerIsLogged) {
  Catch(source.task(), [](const auto&) { throw Error("handled badly"); });
  source.fail(stumble());
  log.expect("handled badly");
  frames();
}

Task<> waitFor(Task<int> task) { co_await task; }

TEST_F(TaskExtensionsTest, AnEventCanBeAwaited) {
  const TaskSource<int> second;
  Event<Task<>()> event;
  EXPECT_TRUE(CompletedSuccessfully(SafeInvokeAsync(event)));
  Tracked listener;
  event.add(&listener, [&] { return waitFor(source.task()); });
  event.add(&listener, [&] { return waitFor(second.task()); });
  const Task<> all = SafeInvokeAsync(event);
  source.fail(stumble());
  frames();
  EXPECT_FALSE(all.done());
  second.complete(1);
  frames();
  EXPECT_THROW(all.result(), Error);

  Event<Task<>()> broken;
  broken.add(&listener, []() -> Task<> { throw Error("no task"); });
  EXPECT_THROW(SafeInvokeAsync(broken).result(), Error);
}

Steps waitFor(std::shared_ptr<IAsyncOperation> operation) { co_yield operation; }

TEST_F(TaskExtensionsTest, StepsWaitForOperations) {
  const auto operation = std::make_shared<BasicAsyncOperation>();
  const auto routine = ExtendedRoutines::SimpleRoutine::StartRoutine(waitFor(operation));
  const ExtendedRoutines::AsyncOperation outside(routine);
  frames();
  EXPECT_FALSE(outside.IsDone());
  operation->Cancel();
  frames();
  EXPECT_TRUE(outside.IsDone() && !outside.WasCanceled());
}

}  // namespace
}  // namespace Aldoran
