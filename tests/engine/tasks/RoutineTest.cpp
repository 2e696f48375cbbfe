/*
 * Pins down when routines start, wait, go on and end. Coroutines append short texts to the story
 * of a Stage, a test lets frames pass, and the story then shows what ran and in which order.
 * Members of Stage have it as their host; free coroutines such as capture and chain get a
 * Ref<Stage> to write to and run through Routine::start. As takeStory empties the story, the next
 * comparison sees just what came later.
 */
#include "engine/tasks/Routine.h"

#include "support/LoopTest.h"

namespace engine {
namespace {

using Texts = std::vector<std::string>;

// A host that writes down what happens in its routines.
class Stage : public TaskHost {
 public:
  Texts story;
  bool active = true;

  void tell(const std::string& text) { story.push_back(text); }
  Texts takeStory() { return std::exchange(story, {}); }

  // The name is a copy because the coroutine's frame outlives the call. The guard tells "left"
  // whenever that frame is destroyed, so "began" and "left" without "ended" mean that the routine
  // was stopped in its wait.
  Steps waitFor(Wait wait, std::string name) {
    const OnExit left([this, name] { tell("left " + name); });
    tell("began " + name);
    co_yield wait;
    tell("ended " + name);
  }
  Steps waitFor(std::shared_ptr<Routine> routine) {
    co_yield routine;
    tell("went on");
  }
  Steps failAfter(Wait wait) {
    co_yield wait;
    throw Error("stumbled");
  }

 protected:
  bool canRunRoutines() const override { return active; }
};

class RoutineTest : public LoopTest {
 protected:
  Owned<Stage> stage{new Stage};
  Owned<Stage> other{new Stage};
};

TEST_F(RoutineTest, AWaitForTimeNeverEndsInTheFrameInWhichItBegan) {
  for (const Wait wait : {frame, seconds(0), realSeconds(0), seconds(0.05), realSeconds(-1)}) {
    std::shared_ptr<Routine> routine;
    // Started inside a frame, the routine still has that frame's turn ahead of it, and this turn
    // must not count even for waits of zero or less.
    Loop::post(
        [&] { routine = stage->startRoutine(stage->waitFor(wait, "it")); });  // before the routines' turn
    frames();
    EXPECT_EQ(stage->takeStory(), (Texts{"began it"}));
    frames();
    EXPECT_EQ(stage->takeStory(), (Texts{"ended it", "left it"}));
    EXPECT_EQ(routine->end(), Routine::End::Finished);
  }
}

TEST_F(RoutineTest, OneWaitObjectServesManyRoutines) {
  // A Wait holds a length but no start. When a ends it has waited 0.3 + 0.3 seconds; b, begun
  // after the first 0.3, has 0.3 by then and reaches 0.5 with the last frame.
  const Wait half = seconds(0.5);
  stage->startRoutine(stage->waitFor(half, "a"));
  frames(1, 0.3);
  stage->startRoutine(stage->waitFor(half, "b"));
  stage->takeStory();
  frames(1, 0.3);
  EXPECT_EQ(stage->takeStory(), (Texts{"ended a", "left a"}));
  frames(1, 0.2);
  EXPECT_EQ(stage->takeStory(), (Texts{"ended b", "left b"}));
}

TEST_F(RoutineTest, OnlyRealTimePassesInAPause) {
  Loop::timeScale = 0;
  stage->startRoutine(stage->waitFor(seconds(0.1), "game"));
  stage->startRoutine(stage->waitFor(realSeconds(0.1), "real"));
  frames(3);
  EXPECT_EQ(stage->takeStory(), (Texts{"began game", "began real", "ended real", "left real"}));
}

Steps capture(Ref<Stage> stage, std::string name) {
  co_yield endOfFrame;
  stage->tell(name);
  co_yield endOfFrame;
  stage->tell(name + " again");
}

TEST_F(RoutineTest, TheEndOfTheFrameComesInOrder) {
  // Started first, it keeps its place in front while paused but misses one end of frame, so it
  // tells "paused" when the others are at "again".
  const auto paused = Routine::start(capture(stage.get(), "paused"));
  Routine::start(capture(stage.get(), "first"));
  Routine::start(capture(stage.get(), "second"));
  paused->pause();
  frames();
  EXPECT_EQ(stage->takeStory(), (Texts{"first", "second"}));
  paused->pause(false);
  frames();
  EXPECT_EQ(stage->takeStory(), (Texts{"paused", "first again", "second again"}));
}

Steps nothing() { co_return; }
// Each round waits for six things that are over already, an empty routine pointer and empty Steps
// among them. 10'000 rounds make 60'000 waits, which must all pass inside the call of start, as
// the test runs no frame.
Steps chain(Ref<Stage> stage, int length) {
  const auto ended = Routine::start(nothing());
  const auto done = []() -> Task<> { co_return; };
  for (int i = 0; i < length; ++i) {
    co_yield nothing();
    co_yield ended;
    co_yield done();
    co_yield until([] { return true; });
    co_yield std::shared_ptr<Routine>();
    co_yield Steps();
  }
  stage->tell("done");
}

TEST_F(RoutineTest, WhatIsOverAlreadyCostsNoFrame) {
  EXPECT_TRUE(Routine::start(chain(stage.get(), 10'000))->ended());
  EXPECT_EQ(stage->story, (Texts{"done"}));
}

Steps catchError(Ref<Stage> stage) {
  // Yielded steps hand their error to the caller, as a call would. The second error isn't caught,
  // so it ends the routine as Failed and goes to the log.
  try {
    co_yield stage->failAfter(frame);
  } catch (const Error& error) { stage->tell(error.what()); }
  co_yield frame;
  co_yield stage->failAfter(frame);
  stage->tell("never");
}

TEST_F(RoutineTest, AnErrorReachesTheCallerAndThenTheLog) {
  const auto routine = Routine::start(catchError(stage.get()));
  const auto condition =
      Routine::start([]() -> Steps { co_yield until([]() -> bool { throw Error("no condition"); }); }());
  log.expect("stumbled");
  log.expect("no condition");
  frames(5);
  EXPECT_EQ(stage->story, (Texts{"stumbled"}));
  EXPECT_EQ(routine->end(), Routine::End::Failed);
  EXPECT_THROW(std::rethrow_exception(routine->error()), Error);
  EXPECT_EQ(condition->end(), Routine::End::Failed);
}

Steps close(Ref<Stage> stage) {
  const OnExit left([stage] { stage->tell("left"); });
  co_yield frame;
  co_yield [](Ref<Stage> inner) -> Steps {
    // Stopping doesn't interrupt running code: this part and its caller go on until the caller's
    // next wait. That wait ends the routine, although nothing() would cost no frame.
    inner->stopRoutines();
    inner->tell("hidden");
    co_return;
  }(stage);
  stage->tell("closed");
  co_yield nothing();
  stage->tell("never");
}

TEST_F(RoutineTest, ARunningPartGoesOnToItsNextWaitWhenItIsStopped) {
  const auto routine = stage->startRoutine(close(stage.get()));
  frames(3);
  EXPECT_EQ(stage->story, (Texts{"hidden", "closed", "left"}));
  EXPECT_EQ(routine->end(), Routine::End::Stopped);
}

TEST_F(RoutineTest, AConditionMayStopItsOwnRoutine) {
  // The host comes as a parameter, which the coroutine's frame keeps; a capture would sit in the
  // closure, a temporary that is gone after this statement.
  stage->startRoutine([](Ref<Stage> self) -> Steps {
    co_yield until([self] {
      self->stopRoutines();
      return true;
    });
    self->tell("never");
  }(stage.get()));
  frames();
  EXPECT_TRUE(stage->story.empty());
}

TEST_F(RoutineTest, WhoeverWaitsForARoutineGoesOnHoweverItEnded) {
  const auto finished = stage->startRoutine(stage->waitFor(frame, "it"));
  other->startRoutine(other->waitFor(finished));
  frames();
  EXPECT_EQ(other->takeStory(), (Texts{"went on"})) << "in the same frame";

  const auto stopped = stage->startRoutine(stage->waitFor(seconds(9), "it"));
  other->startRoutine(other->waitFor(stopped));
  stage->stopRoutine(stopped);
  frames();
  EXPECT_EQ(other->takeStory(), (Texts{"went on"}));

  log.expect("stumbled");
  // A routine that is waited for, unlike yielded steps, doesn't pass on its error: it is logged,
  // and the waiting one goes on. The second wait ends because its host goes.
  other->startRoutine(other->waitFor(stage->startRoutine(stage->failAfter(frame))));
  other->startRoutine(other->waitFor(stage->startRoutine(stage->waitFor(seconds(9), "it"))));
  frames();
  stage = nullptr;
  frames();
  EXPECT_EQ(other->takeStory(), (Texts{"went on", "went on"}));
}

TEST_F(RoutineTest, NothingStartsOnAnInactiveHost) {
  stage->startRoutine(stage->waitFor(frame, "old"));
  stage->active = false;
  stage->stopRoutines();
  EXPECT_EQ(stage->startRoutine(stage->waitFor(frame, "late")), nullptr);
  EXPECT_TRUE(log.contains("inactive"));
  stage->active = true;  // off and on within a frame: the old one has ended all the same
  frames(2);
  EXPECT_EQ(stage->story, (Texts{"began old", "left old"}));
}

Steps visit(Ref<Stage> stage, Ref<Stage> other) {
  const OnExit left([stage] { stage->tell("caller left"); });
  co_yield other->waitFor(seconds(9), "visit");
  stage->tell("never");
}

TEST_F(RoutineTest, StepsEndWithTheirHostAndCancelWhoCalledThem) {
  const auto routine = stage->startRoutine(visit(stage.get(), other.get()));
  // Started without a host, but its steps are a member coroutine of other and so end with it.
  const auto alone = Routine::start(other->waitFor(endOfFrame, "alone"));
  other = nullptr;
  frames();
  EXPECT_EQ(alone->end(), Routine::End::Stopped);
  EXPECT_EQ(stage->story, (Texts{"caller left"}));
  EXPECT_EQ(routine->end(), Routine::End::Stopped);
}

// Runs on its own and follows a host: it pauses while the host is inactive, then goes on with the next part.
TEST_F(RoutineTest, ARoutineMayFollowItsHostByPausing) {
  const auto routine = Routine::start(stage->waitFor(seconds(9), "it"));
  routine->pause();
  routine->skipWait();
  frames();
  EXPECT_FALSE(routine->ended());
  routine->pause(false);
  // The nine seconds are far from over and no frame follows, so the rest of the steps runs inside
  // these calls.
  routine->skipWait();
  EXPECT_EQ(stage->story, (Texts{"began it", "ended it", "left it"}));
}

}  // namespace
}  // namespace engine
