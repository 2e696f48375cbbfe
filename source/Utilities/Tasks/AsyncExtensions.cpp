/*
 * Turns steps into tasks. For a component, a wrapper routine runs the steps and reports their end,
 * error or cancellation to a task source; without one, SimpleRoutine does it.
 */
#include "Utilities/Tasks/AsyncExtensions.h"

#include "framework/ExtendedRoutines/SimpleRoutine.h"

namespace Tessarin {
namespace {

Steps RunFor(TaskSource<> end, Steps steps) {
  try {
    co_yield std::move(steps);
    end.complete();
  } catch (const TaskCancelled&) { end.cancel(); } catch (...) {
    end.fail(std::current_exception());
  }
}

Steps YieldOnce(Wait wait) { co_yield wait; }

}  // namespace

Task<> StartYieldableTask(Component& starter, Steps steps) {
  const TaskSource<> end;
  starter.startRoutine(RunFor(end, std::move(steps)));
  return end.task();
}
Task<> StartYieldableTask(Component& starter, Wait wait) {
  return StartYieldableTask(starter, YieldOnce(wait));
}

Task<> ToTask(Steps steps) {
  return Aldoran::ExtendedRoutines::SimpleRoutine::StartRoutine(std::move(steps))->GetTask();
}

Task<> TaskUtils::WaitForSeconds(float seconds, std::stop_token stop) {
  const double end = Loop::exactGameTime() + seconds;
  // With 0 seconds the loop body never runs, so the task ends without waiting a frame, even if a
  // stop was requested.
  while (Loop::exactGameTime() < end) {
    if (stop.stop_requested()) throw TaskCancelled();
    co_await nextFrame();
  }
}

}  // namespace Tessarin
