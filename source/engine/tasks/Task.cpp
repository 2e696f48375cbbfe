/*
 * Builds tasks out of other tasks and out of time. firstEnded() and delay() return the task of a
 * TaskSource that is completed later, while settleAll() is itself a coroutine that waits for each
 * task in turn.
 */
#include "engine/tasks/Task.h"

#include "engine/tasks/TaskQueue.h"

namespace engine {
namespace detail {

void NextFrame::await_suspend(std::coroutine_handle<> coroutine) noexcept {
  waiting = coroutine;
  TaskQueue::waitForFrame(*this);
}

namespace {

// Takes its parameters by value, because it goes on running after firstEnded() has returned.
Task<> answerWhenEnded(TaskPointer task, TaskSource<std::size_t> first, std::size_t index) {
  co_await SettledAwaiter(std::move(task));
  first.complete(index);
}

}  // namespace

Task<> settleAll(std::vector<TaskPointer> tasks) {
  for (const TaskPointer& task : tasks) co_await SettledAwaiter(task);
  // Only one error can be thrown, so all are marked as seen, or the others would be logged.
  for (const TaskPointer& task : tasks) task->seen = true;
  // Failures come before cancellations: for one cancelled task followed by a failed one, the
  // failure is thrown.
  for (const TaskPointer& task : tasks)
    if (task->status == TaskStatus::Failed) task->check();
  for (const TaskPointer& task : tasks) task->check();
}

Task<std::size_t> firstEnded(std::vector<TaskPointer> tasks) {
  const TaskSource<std::size_t> first;
  // With no tasks, no copy of the source outlives this function, and the returned task is
  // cancelled.
  for (std::size_t i = 0; i < tasks.size(); ++i) forget(answerWhenEnded(std::move(tasks[i]), first, i));
  return first.task();
}

}  // namespace detail

Task<> delay(double milliseconds, const std::stop_token& stop) {
  const TaskSource<> end(stop);
  if (!stop.stop_requested())
    detail::TaskQueue::waitForTime(Loop::exactRealTime() + milliseconds / 1000, end);
  return end.task();
}

}  // namespace engine
