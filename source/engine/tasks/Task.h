#pragma once
#include <vector>

#include "engine/tasks/TaskPromise.h"
#include "engine/tasks/TaskState.h"

namespace engine {

// The result of work that takes time. A coroutine that returns a Task starts at once, and runs inside the
// call up to its first wait that is not over yet. It continues in a later step of the frame, never inside the
// call that ends the wait.
//   int price = co_await shop->ask(offer);
// All copies of a Task are one task. If it has failed and nobody has looked at the error when the last copy
// is destroyed, the error is logged.
template <class T = void>
class [[nodiscard]] Task {
 public:
  explicit Task(detail::TaskPointer state) noexcept : state_(std::move(state)) {}

  TaskStatus status() const noexcept { return state_->status; }
  bool done() const noexcept { return state_->status != TaskStatus::Running; }

  // Throws the task's error, TaskCancelled, or StateError while the task is still running.
  std::add_lvalue_reference_t<const T> result() const {
    state_->check();
    if constexpr (!std::is_void_v<T>) return *detail::valueOf<T>(state_);
  }
  // Returns the error of a failed task, else null.
  std::exception_ptr error() const noexcept {
    state_->seen = true;
    return state_->error;
  }

  struct Awaiter : detail::TaskAwaiter {
    using TaskAwaiter::TaskAwaiter;
    T await_resume() {
      task->check();
      if constexpr (!std::is_void_v<T>) {
        if constexpr (std::copy_constructible<T>) {
          if (task.use_count() > 1) return *detail::valueOf<T>(task);
        }
        return std::move(*detail::valueOf<T>(task));
      }
    }
  };
  Awaiter operator co_await() const& noexcept { return Awaiter(state_); }
  Awaiter operator co_await() && noexcept { return Awaiter(std::move(state_)); }

  // Waits for the end of the task, whether it succeeds, fails or is cancelled.
  detail::SettledAwaiter settled() const noexcept { return detail::SettledAwaiter(state_); }

  const detail::TaskPointer& state() const noexcept { return state_; }

 private:
  detail::TaskPointer state_;
};

// Lets a task run without waiting for it. An error is logged, a cancellation is not.
template <class T>
void forget(Task<T>) {}

// co_await nextFrame();
inline detail::NextFrame nextFrame() noexcept { return {}; }

// Waits in real time, also while the game is paused. It always ends in a later frame, even for 0.
Task<> delay(double milliseconds, const std::stop_token& stop = {});

namespace detail {
template <class T>
std::vector<TaskPointer> statesOf(const std::vector<Task<T>>& tasks) {
  std::vector<TaskPointer> states;
  states.reserve(tasks.size());
  for (const Task<T>& task : tasks) states.push_back(task.state());
  return states;
}
// Waits for all tasks. Then it throws the first failure, or else a cancellation.
Task<> settleAll(std::vector<TaskPointer> tasks);
Task<std::size_t> firstEnded(std::vector<TaskPointer> tasks);
}  // namespace detail

// Returns all results in order, once every task has ended. If one has failed, its error is thrown.
template <class T>
Task<std::vector<T>> whenAll(std::vector<Task<T>> tasks) {
  co_await detail::settleAll(detail::statesOf(tasks));
  std::vector<T> results;
  results.reserve(tasks.size());
  for (Task<T>& task : tasks) results.push_back(co_await std::move(task));
  co_return results;
}
inline Task<> whenAll(const std::vector<Task<>>& tasks) { return detail::settleAll(detail::statesOf(tasks)); }

// Returns the index of the first task that ends, in any way.
template <class T>
Task<std::size_t> whenAny(const std::vector<Task<T>>& tasks) {
  return detail::firstEnded(detail::statesOf(tasks));
}

}  // namespace engine
