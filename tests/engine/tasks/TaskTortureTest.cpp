/*
 * Runs Actor::work or Actor::dance again and again through run(), which sets the counters of
 * Probe, feeds the loop frames of 0.1 seconds until the work has ended, and then demands that no
 * Probe lives and none was misused. A first run without a fault measures frames and places, and
 * these two numbers bound the loops over faults and blows. That relies on runs creating and
 * copying Probes in the same order, so that a number stands for the same place.
 */
#include <gtest/gtest.h>

#include "engine/frame/Loop.h"
#include "engine/tasks/Probe.h"
#include "engine/tasks/Routine.h"

// One task and one routine that use everything, run once for every place where their code can fail, and for
// every frame in which their owner goes, a token stops them, or the loop shuts down. Whatever happens: they
// end, nothing is leaked, and nobody touches what has gone.
namespace engine {
namespace {

class Backend : public Service {
 public:
  Task<Probe> ask(Probe question, int frames) {
    const Probe local(base_);
    for (int i = 0; i < frames; ++i) co_await nextFrame();
    co_return Probe(question.get() + local.get());
  }
  Task<int> refuse(int frames) {
    const Probe local(1);
    for (int i = 0; i < frames; ++i) co_await nextFrame();
    throw Error("refused");
  }
  Task<std::unique_ptr<Probe>> make(Probe original) {
    co_await nextFrame();
    co_return std::make_unique<Probe>(original);
  }

 private:
  Probe base_{5};
};

class Actor : public TaskHost {
 public:
  explicit Actor(std::shared_ptr<Backend> backend) : backend_(std::move(backend)) {}

  // Its token reaches the delay in heal() and nothing else, so once both heals are over a stop
  // request changes nothing and the task ends by itself.
  std::stop_source stop;
  int health() const { return health_.get(); }

  Task<int> work(Probe p) {
    // Reads health_ while the coroutine's frame is destroyed, so that Probe counts a mistake if
    // the actor's members have gone before.
    const OnExit check([this] { health_.get(); });
    int sum = 0;
    for (int i = 0; i < 2; ++i) {
      const Probe healed = co_await heal(p, "heal" + std::to_string(i));
      sum += healed.get();
    }
    const auto lambda = [](Probe a, std::string text) -> Task<int> {
      co_await nextFrame();
      co_return a.get() + static_cast<int>(text.size());
    };
    sum += co_await lambda(p, "four") + (co_await backend_->ask(Probe(1), 0)).get();
    const auto made = co_await backend_->make(p);
    sum += made->get();
    bool refused = false;
    // A Probe::Fault is no Error and isn't caught here: an injected failure ends the whole task
    // instead of passing for the refusal.
    try {
      sum += co_await backend_->refuse(1);
    } catch (const Error&) { refused = true; }
    if (refused) sum += (co_await backend_->ask(p, 1)).get();
    std::vector<Task<Probe>> all;
    all.reserve(3);
    for (int i = 0; i < 3; ++i) all.push_back(backend_->ask(Probe(i), i));
    for (const Probe& answer : co_await whenAll(all)) sum += answer.get();
    // The answer is an index, here 1, as the second needs one frame and the first two. The slower
    // one is left running, and its Probes have to go as well.
    sum += static_cast<int>(co_await whenAny(std::vector{backend_->ask(p, 2), backend_->ask(p, 1)}));
    const Probe last = sum > 0 ? co_await backend_->ask(Probe(0), 1) : Probe(0);
    co_return sum + last.get();
  }

  Steps dance(Probe p) {
    const OnExit check([this] { health_.get(); });
    const Probe local(p.get());
    co_yield frame;
    for (int i = 0; i < 2; ++i) {
      const Probe inner(i);
      co_yield turn(Probe(i));
      health_ = Probe(health_.get() + 1);
    }
    co_yield seconds(0.15);
    // Holds at the first look, since health_ starts at 10 and never falls. What it adds is a Probe
    // that lives in the condition and has to go with it.
    co_yield until([this, limit = Probe(2)] { return health_.get() > limit.get(); });
    co_yield endOfFrame;
    co_yield backend_->ask(p, 2);
    co_yield startRoutine(turn(Probe(1)));
    health_ = Probe(health_.get() + local.get());
  }

 private:
  Task<Probe> heal(Probe by, std::string why) {
    const OnExit check([this] { health_.get(); });
    // "heal0" has five letters, so the answer takes 5 - 3 = 2 frames; the delay below takes three
    // more of 0.1 seconds.
    const Probe answer = co_await backend_->ask(by, static_cast<int>(why.size()) - 3);
    co_await delay(250, stop.get_token());
    health_ = Probe(health_.get() + answer.get());
    co_return health_;
  }
  Steps turn(Probe by) {
    const OnExit check([this] { health_.get(); });
    co_yield frame;
    const Probe copy(by.get());
    co_yield step(copy);
    health_ = Probe(health_.get() + copy.get());
  }
  Steps step(Probe by) {
    co_yield frame;
    health_ = Probe(health_.get() + by.get());
  }

  std::shared_ptr<Backend> backend_;
  Probe health_{10};
};

enum class Work { Task, Routine };
// TokenStops makes sense for work() alone, since dance() doesn't use the token, and RoutineStops
// for dance() alone, since run() has no routine otherwise.
enum class Blow { None, OwnerGoes, TokenStops, LoopShutsDown, RoutineStops };

class TaskTortureTest : public testing::TestWithParam<std::tuple<Work, Blow>> {
 protected:
  TaskTortureTest() { consoleLog().prints = false; }
  ~TaskTortureTest() override {
    // The number is static; left set, it would make Probes of later tests fail.
    Probe::faultAt = -1;
    consoleLog().prints = true;
  }

  // Answers the number of frames that it took.
  static int run(Work work, int faultAt, Blow blow = Blow::None, int blowAt = -1) {
    SCOPED_TRACE("fault " + std::to_string(faultAt) + ", blow at frame " + std::to_string(blowAt));
    Loop::reset();
    Probe::places = Probe::mistakes = 0;
    Probe::faultAt = faultAt;
    int frames = 0;
    try {
      // The places are counted from here: base_ is number 0, health_ 1 and the Probe passed in 2.
      // Faults there occur before there is a coroutine to catch them and leave through the catch
      // below.
      Owned<Actor> owner(new Actor(std::make_shared<Backend>()));
      std::function<bool()> ended;
      std::shared_ptr<Routine> routine;
      if (work == Work::Task) {
        ended = [task = owner->work(Probe(2))] { return task.done(); };
      } else {
        routine = owner->startRoutine(owner->dance(Probe(3)));
        ended = [routine] { return routine->ended(); };
      }
      for (; !ended() && frames < 60; ++frames) {
        if (frames == blowAt) {
          if (blow == Blow::OwnerGoes) owner = nullptr;
          if (blow == Blow::TokenStops) owner->stop.request_stop();
          if (blow == Blow::LoopShutsDown) Loop::shutDown();
          if (blow == Blow::RoutineStops) routine->stop();
        }
        Loop::frame(0.1);
      }
      EXPECT_TRUE(ended());
    } catch (const Probe::Fault&) {
      frames = 0;  // there was no task or routine yet
    }
    // Ends leftovers, such as the slower task of whenAny, before the living Probes are counted.
    Loop::shutDown();
    EXPECT_EQ(Probe::living(), 0);
    EXPECT_EQ(Probe::mistakes, 0);
    return frames;
  }
};

TEST_P(TaskTortureTest, EndsCleanly) {
  const auto [work, blow] = GetParam();
  const int frames = run(work, -1);
  const int places = Probe::places;
  ASSERT_GT(frames, 5);
  ASSERT_GT(places, 20);
  if (blow == Blow::None) {
    for (int fault = 0; fault < places && !HasFailure(); ++fault) run(work, fault);
    return;
  }
  // Tries -1, which is no fault, then 2, 5, 8 and so on: with 40 places, 14 runs for each frame. A
  // blow may end the work before the chosen place is reached; then just the blow is tested.
  for (int frame = 0; frame < frames; ++frame)
    for (int fault = -1; fault < places && !HasFailure(); fault += 3) run(work, fault, blow, frame);
}

INSTANTIATE_TEST_SUITE_P(
    , TaskTortureTest,
    testing::Values(std::tuple(Work::Task, Blow::None), std::tuple(Work::Task, Blow::OwnerGoes),
                    std::tuple(Work::Task, Blow::TokenStops), std::tuple(Work::Task, Blow::LoopShutsDown),
                    std::tuple(Work::Routine, Blow::None), std::tuple(Work::Routine, Blow::OwnerGoes),
                    std::tuple(Work::Routine, Blow::LoopShutsDown),
                    std::tuple(Work::Routine, Blow::RoutineStops)));

}  // namespace
}  // namespace engine
