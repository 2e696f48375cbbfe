/*
 * Keeps the one change of a task from running to ended, and reports its outcome. end() stores the
 * outcome and queues the waiters; check() turns anything but success into an exception.
 */
#include "engine/tasks/TaskState.h"

#include "engine/core/Log.h"
#include "engine/tasks/TaskQueue.h"

namespace engine::detail {

TaskState::~TaskState() {
  if (status == TaskStatus::Failed && !seen) logError(error, "a task failed, and nobody awaited it");
}

void TaskState::end(TaskStatus how, std::exception_ptr why) noexcept {
  // Late calls are normal: a promise cancels its task when destroyed, even after completion.
  if (status != TaskStatus::Running) return;
  status = how;
  error = std::move(why);
  TaskQueue::makeReady(waiters);
}

void TaskState::check() {
  seen = true;
  switch (status) {
    case TaskStatus::Running: throw StateError("the task still runs: it has no result yet");
    case TaskStatus::Failed: std::rethrow_exception(error);
    case TaskStatus::Cancelled: throw TaskCancelled();
    case TaskStatus::Completed: break;
  }
}

}  // namespace engine::detail
