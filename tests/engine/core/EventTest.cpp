/*
 * Checks whom an Event calls, in what order and with what answer, above all when listeners change,
 * leave, throw or call again during a call. The fixture adds two listeners to one event; a test
 * gives them a follow-up action in "then" and compares the values they heard.
 */
#include "engine/core/Event.h"

#include <gtest/gtest.h>

#include "support/LogRecorder.h"

namespace engine {
namespace {

// Being the first base, it keeps Tracked from starting at the address of Listener, so mixing up
// the two pointers would show.
struct Padding {
  virtual ~Padding() = default;
  int number = 1;
};

struct Listener : Padding, Tracked {
  std::vector<int> heard;
  std::function<void()> then;
  void hear(int value) {
    heard.push_back(value);
    // Cleared before it runs, as the action may call the event again and would otherwise repeat
    // without end.
    if (const auto once = std::exchange(then, nullptr)) once();
  }
  void hearToo(int value) { heard.push_back(-value); }
  bool hearAndAnswer(int value) {
    heard.push_back(10 * value);
    return true;
  }
};

class EventTest : public testing::Test {
 protected:
  EventTest() {
    event.add(first.get(), &Listener::hear);
    event.add(second.get(), &Listener::hear);
  }
  LogRecorder log;
  Event<int> event;
  std::unique_ptr<Listener> first = std::make_unique<Listener>();
  std::unique_ptr<Listener> second = std::make_unique<Listener>();
};

// A call keeps to the listeners it began with: second still hears 1 although it was just removed,
// and hearToo first hears 2.
TEST_F(EventTest, ReachesWhoListenedWhenTheCallBegan) {
  first->then = [this] {
    event.remove(second.get(), &Listener::hear);
    event.add(first.get(), &Listener::hearToo);
  };
  event(1);
  event(2);
  EXPECT_EQ(first->heard, (std::vector{1, 2, -2}));
  EXPECT_EQ(second->heard, (std::vector{1}));
}

// A destroyed listener is skipped even within the running call, and its entry no longer counts:
// only first remains.
TEST_F(EventTest, LeavesOutWhoHasGone) {
  Listener third;
  event.add(&third, &Listener::hear);
  first->then = [this] { second = nullptr; };
  event(1);
  EXPECT_EQ(third.heard, (std::vector{1}));
  event.remove(&third);
  EXPECT_EQ(event.size(), 1);
}

// The calls nest: second hears 2 from the inner call, then 3 from an event destroyed by its own
// first listener, and 1 last, when the outer call goes on.
TEST_F(EventTest, MayBeCalledAgainAndDestroyedByAListener) {
  auto inner = std::make_unique<Event<int>>();
  inner->add(first.get(), [&](int) { inner = nullptr; });
  inner->add(second.get(), &Listener::hear);
  first->then = [&] { event(2); };
  second->then = [&] { (*inner)(3); };
  event(1);
  EXPECT_EQ(first->heard, (std::vector{1, 2}));
  EXPECT_EQ(second->heard, (std::vector{2, 3, 1}));
}

// A plain call passes the error on and skips the rest; callAll logs it and continues.
TEST_F(EventTest, AnErrorEndsTheCallUnlessAllAreCalled) {
  const auto fail = [] { throw Error("no"); };
  first->then = fail;
  EXPECT_THROW(event(1), Error);
  EXPECT_TRUE(second->heard.empty());
  first->then = fail;
  log.expect("no");
  event.callAll(2);
  EXPECT_EQ(second->heard, (std::vector{2}));
}

int functionCalls = 0;
void count(int by) { functionCalls += by; }

TEST_F(EventTest, TakesLambdasAndFunctions) {
  int sum = 0;
  event.add(first.get(), [&sum](int value) { sum += value; });
  event.add(&count);
  event(5);
  // Removes both entries of first, the method and the lambda, so 7 reaches neither.
  event.remove(first.get());
  event.remove(&count);
  event(7);
  EXPECT_EQ(sum, 5);
  EXPECT_EQ(functionCalls, 5);
  EXPECT_TRUE(first->heard == std::vector{5});
}

TEST_F(EventTest, DropsAnAnswerThatNobodyAsksFor) {
  event.add(first.get(), &Listener::hearAndAnswer);
  event.add(first.get(), [this](int value) { return first->hearAndAnswer(value + 1); });
  event(1);
  // Takes away only the method; the lambda that calls it stays and adds 30.
  event.remove(first.get(), &Listener::hearAndAnswer);
  event(2);
  EXPECT_EQ(first->heard, (std::vector{1, 10, 20, 2, 30}));
}

// Without listeners the answer is 0. When the last one is gone, the one before it decides.
TEST_F(EventTest, AnswersWhatTheLastListenerSaid) {
  Event<int(const std::string&)> ask;
  EXPECT_EQ(ask("?"), 0);
  ask.add(first.get(), [](const std::string&) { return 1; });
  ask.add(second.get(), [](const std::string& text) { return static_cast<int>(text.size()); });
  EXPECT_EQ(ask("four"), 4);
  second = nullptr;
  EXPECT_EQ(ask("four"), 1);
}

}  // namespace
}  // namespace engine
