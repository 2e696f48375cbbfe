/*
 * Answers a native task by method name, as the Java side does, and reads the outcome from the C++
 * task. The first answer settles it; results arrive as JSON and errors as a message.
 */
#include "framework/Native/Tasks/AndroidNativeTask.h"

#include <thread>

#include "support/LoopTest.h"

namespace Aldoran::Native::Tasks {
namespace {

struct Account {
  Text email;
  // Left out of the JSON below, to show that a missing field keeps its default.
  std::int32_t age = 7;
};

using AndroidNativeTaskTest = LoopTest;

TEST_F(AndroidNativeTaskTest, TheFirstAnswerCounts) {
  AndroidNativeTask<> task;
  task.Invoke("SetComplete");
  // A second answer is ignored without an error.
  task.Invoke("SetException", {"too late"});
  EXPECT_EQ(task.GetTask().status(), TaskStatus::Completed);
  // A task without a result type does not know this method.
  EXPECT_THROW(task.Invoke("SetResult", {"{}"}), NotFoundError);
}

TEST_F(AndroidNativeTaskTest, AnswersComeAsJsonFromAnyThread) {
  AndroidNativeTask<Account> task;
  std::jthread([&] { task.Invoke("SetResult", {R"({"email": "a@b.c"})"}); }).join();
  // An answer from another thread needs a frame to arrive; those given on the main thread in the
  // other tests do not.
  frames();
  EXPECT_EQ(task.GetTask().result().email, "a@b.c");
  EXPECT_EQ(task.GetTask().result().age, 7);
}

TEST_F(AndroidNativeTaskTest, FailuresReachWhoAwaitsIt) {
  AndroidNativeTask<Account> refused, garbled;
  refused.Invoke("SetException", {"signed out"});
  // Text that is no JSON fails the task instead of throwing here, so the error appears when the
  // result is read.
  garbled.Invoke("SetResult", {"signed out"});
  EXPECT_THROW(garbled.GetTask().result(), FormatError);
  try {
    (void)refused.GetTask().result();
    ADD_FAILURE() << "no error";
  } catch (const Error& error) { EXPECT_STREQ(error.what(), "signed out"); }
}

}  // namespace
}  // namespace Aldoran::Native::Tasks
