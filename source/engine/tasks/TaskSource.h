#pragma once
#include <atomic>

#include "engine/frame/Loop.h"
#include "engine/tasks/Task.h"

namespace engine {
namespace detail {

// May be called from any thread.
void endTask(TaskPointer task, TaskStatus how, std::exception_ptr error = nullptr);

// Cancels a task that nobody can complete any more.
struct SourceGuard {
  SourceGuard(TaskPointer answering, const std::stop_token& stop);
  ~SourceGuard();
  TaskPointer task;
  // Set before the answer is posted, because the last copy may be destroyed before it arrives.
  std::atomic<bool> answered = false;
};

}  // namespace detail

// Completes a task from code that is no coroutine. All copies are one source; any thread may use them. The
// first answer counts. Without an answer, the task is cancelled when the last copy is destroyed.
template <class T = void>
class TaskSource {
  using Value = detail::Stored<T>;

 public:
  explicit TaskSource(const std::stop_token& stop = {})  // Stopping the token cancels the task.
      : guard_(std::make_shared<detail::SourceGuard>(detail::newTask<T>(), stop)) {}

  Task<T> task() const { return Task<T>(guard_->task); }

  void complete(Value value = Value()) const {
    guard_->answered = true;
    if (Loop::onMainThread()) return store(guard_->task, std::move(value));
    Loop::post([task = guard_->task, moved = std::make_shared<Value>(std::move(value))] {
      store(task, std::move(*moved));
    });
  }
  void fail(std::exception_ptr error) const {
    guard_->answered = true;
    detail::endTask(guard_->task, TaskStatus::Failed, std::move(error));
  }
  void cancel() const {
    guard_->answered = true;
    detail::endTask(guard_->task, TaskStatus::Cancelled);
  }

 private:
  static void store(const detail::TaskPointer& task, Value&& value) {
    if (task->status != TaskStatus::Running) return;
    detail::valueOf<T>(task).emplace(std::move(value));
    task->end(TaskStatus::Completed);
  }
  std::shared_ptr<detail::SourceGuard> guard_;
};

}  // namespace engine
