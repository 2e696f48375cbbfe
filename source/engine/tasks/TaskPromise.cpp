#include "engine/tasks/TaskPromise.h"

namespace engine::detail {

// Has an effect only when the coroutine is destroyed while it still waits.
TaskPromiseBase::~TaskPromiseBase() { task_->end(TaskStatus::Cancelled); }

void TaskPromiseBase::unhandled_exception() noexcept {
  try {
    throw;
  } catch (const TaskCancelled&) { task_->end(TaskStatus::Cancelled); } catch (...) {
    task_->end(TaskStatus::Failed, std::current_exception());
  }
}

void TaskPromiseBase::setHandle(std::coroutine_handle<> coroutine) noexcept {
  handle = coroutine;
  CoroutineFrame::end = [](CoroutineFrame& frame) noexcept { frame.handle.destroy(); };
}

}  // namespace engine::detail
