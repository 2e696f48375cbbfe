#include "engine/tasks/TaskSource.h"

namespace engine::detail {

void endTask(TaskPointer task, TaskStatus how, std::exception_ptr error) {
  if (Loop::onMainThread()) return task->end(how, std::move(error));
  Loop::post([task = std::move(task), how, error = std::move(error)] { task->end(how, error); });
}

SourceGuard::SourceGuard(TaskPointer answering, const std::stop_token& stop) : task(std::move(answering)) {
  if (!stop.stop_possible()) return;
  task->stop.emplace(stop, [weak = std::weak_ptr(task)] {
    if (TaskPointer stopped = weak.lock()) endTask(std::move(stopped), TaskStatus::Cancelled);
  });
}

// On another thread, the task is always handed over to the main thread, because what it holds must be
// destroyed there.
SourceGuard::~SourceGuard() {
  if (!answered || !Loop::onMainThread()) endTask(std::move(task), TaskStatus::Cancelled);
}

}  // namespace engine::detail
