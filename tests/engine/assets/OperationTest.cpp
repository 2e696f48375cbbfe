#include "engine/assets/Operation.h"

#include "support/LoopTest.h"

namespace engine {
namespace {

class Question : public CustomOperation<int> {
 public:
  void answer(int value, bool succeeded = true) { complete(value, succeeded, succeeded ? "" : "refused"); }
  bool begun = false;

 protected:
  void execute() override { begun = true; }
};

struct Listener : Tracked {
  void hear() { ++heard; }
  int heard = 0;
};

class OperationTest : public LoopTest {};

TEST_F(OperationTest, EndsAtTheStartOfAFrame) {
  auto question = std::make_shared<Question>();
  EXPECT_FALSE(question->handle().valid());
  const Operation<int> operation = question->start();
  EXPECT_TRUE(question->begun);
  Listener listener;
  operation.onCompleted().add(&listener, &Listener::hear);
  const Task<> ended = operation.ended();

  frames();
  EXPECT_FALSE(operation.done());
  question->answer(7);
  EXPECT_FALSE(operation.done());
  EXPECT_EQ(listener.heard, 0);
  frames();
  EXPECT_EQ(operation.status(), OperationStatus::Succeeded);
  EXPECT_EQ(operation.result(), 7);
  EXPECT_EQ(listener.heard, 1);
  EXPECT_TRUE(ended.done());
  EXPECT_THROW(question->answer(8), StateError);
}

TEST_F(OperationTest, BeginsWhenItsDependencyHasEndedWhateverTheResult) {
  auto first = std::make_shared<Question>();
  auto second = std::make_shared<Question>();
  const auto firstHandle = first->start();
  const auto secondHandle = second->start(firstHandle);
  frames();
  EXPECT_FALSE(second->begun);
  first->answer(0, false);
  frames();
  EXPECT_EQ(firstHandle.status(), OperationStatus::Failed);
  EXPECT_EQ(firstHandle.error(), "refused");
  EXPECT_TRUE(second->begun);
}

TEST_F(OperationTest, ChainsEndInOneFrame) {
  const auto half = [](const Operation<int>& number) {
    if (number.result() % 2 != 0) throw ArgumentError(std::to_string(number.result()) + " is odd");
    return Operation<int>::succeeded(number.result() / 2);
  };
  const auto once = chain(Operation<int>::succeeded(12), half);
  const auto twice = chain(once, half);
  const auto thrice = chain(twice, half);
  EXPECT_FALSE(once.done());
  frames();
  EXPECT_EQ(twice.result(), 3);
  EXPECT_EQ(thrice.status(), OperationStatus::Failed);
  EXPECT_EQ(thrice.error(), "3 is odd");
  EXPECT_EQ(thrice.result(), 0);
}

Operation<int> askAgain(const Operation<int>&) { return chain(Operation<int>::failed("never"), &askAgain); }

TEST_F(OperationTest, WhatAsksAgainForEverLetsTheFrameGoOn) {
  const auto endless = chain(Operation<int>::failed("never"), &askAgain);
  frames();
  EXPECT_FALSE(endless.done());
}

TEST_F(OperationTest, IsReleasedOnceForAllCopies) {
  auto question = std::make_shared<Question>();
  const Operation<int> operation = question->start();
  const Operation<int> copy = operation;  // NOLINT(performance-unnecessary-copy-initialization)
  Listener listener;
  operation.onCompleted().add(&listener, &Listener::hear);
  const Task<> ended = operation.ended();
  copy.release();
  EXPECT_FALSE(operation.valid());
  EXPECT_THROW(operation.release(), StateError);
  EXPECT_THROW((void)operation.result(), StateError);
  question->answer(1);
  frames();
  EXPECT_EQ(listener.heard, 0);
  EXPECT_EQ(ended.status(), TaskStatus::Cancelled);
}

}  // namespace
}  // namespace engine
