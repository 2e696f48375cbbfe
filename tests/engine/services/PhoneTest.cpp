/*
 * Checks with a small service that phone<T>() hands out a shared instance, whose answers arrive a
 * frame later and which is replaced when the loop ends.
 */
#include "engine/services/Phone.h"

#include "support/LoopTest.h"

namespace engine {
namespace {

struct Oracle {
  Task<int> ask() {
    // Runs when the answer is due and not when it is asked for, so the 0 that a test sets after
    // asking still makes it fail.
    return answerLater([this] { return answer ? answer : throw IoError("the oracle is silent"); });
  }
  int answer = 42;
};

using PhoneTest = LoopTest;

TEST_F(PhoneTest, AnswersArriveInTheNextFrame) {
  const Task<int> answer = phone<Oracle>().ask();
  EXPECT_FALSE(answer.done());
  phone<Oracle>().answer = 0;
  frames();
  EXPECT_THROW(answer.result(), IoError);
}

TEST_F(PhoneTest, AfterTheEndOfTheLoopServicesBeginAnew) {
  phone<Oracle>().answer = 7;
  const Task<int> answer = phone<Oracle>().ask();
  Loop::shutDown();
  EXPECT_EQ(answer.status(), TaskStatus::Cancelled);
  // The 7 is gone: this is a new Oracle with its initial answer.
  EXPECT_EQ(phone<Oracle>().answer, 42);
}

}  // namespace
}  // namespace engine
