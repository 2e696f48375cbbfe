/*
 * Decides when the coroutines that wait for tasks continue. Ended tasks, frame waits and timers
 * only move waiters to the ready list; runReady() resumes them at three places in the loop. So
 * ending a task never runs its waiters inside that call.
 */
#include "engine/tasks/TaskQueue.h"

#include "engine/frame/Loop.h"

namespace engine::detail {
namespace {

Link ready;
Link nextFrame;

std::multimap<double, TaskSource<>>& timers() {
  static std::multimap<double, TaskSource<>> byTime;
  return byTime;
}

void endWaits() {
  constexpr double rounding = 1e-6;  // ten frames of 0.1 s are a second
  ready.appendAll(nextFrame);
  auto& waiting = timers();
  while (!waiting.empty() && waiting.begin()->first <= Loop::exactRealTime() + rounding)
    waiting.extract(waiting.begin()).mapped().complete();
}

void runReady() {
  // Waiters that become ready during the loop are resumed in the same call, while those that await
  // nextFrame() stay in the other list until endWaits().
  while (!ready.empty()) {
    auto& waiter = static_cast<Waiter&>(ready.first());
    // Must come before resume(): the waiter lives inside the coroutine, which may destroy it or
    // finish.
    waiter.unlink();
    waiter.waiting.resume();
  }
}

void endAll() {
  // The coroutines go before the timers, because dropping a timer's source can cancel its task and
  // make waiters ready.
  freeCoroutines().endAll();
  timers().clear();
  freeCoroutines().reopen();
}

const LoopHook hooks[] = {{LoopPlace::TaskWaits, &endWaits},
                          {LoopPlace::Tasks, &runReady},
                          {LoopPlace::TasksAfterLateUpdate, &runReady},
                          {LoopPlace::TasksAtEndOfFrame, &runReady},
                          {LoopPlace::ShutDownTasks, &endAll}};

}  // namespace

void TaskQueue::makeReady(Link& waiters) noexcept { ready.appendAll(waiters); }
void TaskQueue::waitForFrame(Waiter& waiter) noexcept { nextFrame.append(waiter); }
void TaskQueue::waitForTime(double realTime, const TaskSource<>& source) {
  timers().emplace(realTime, source);
}

}  // namespace engine::detail
