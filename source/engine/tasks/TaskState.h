#pragma once
#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <stop_token>
#include <type_traits>

#include "engine/core/Link.h"

namespace engine {

enum class TaskStatus : std::uint8_t { Running, Completed, Failed, Cancelled };

// Thrown when a cancelled task is awaited. It is not an Error, so catch (const Error&) lets it pass.
class TaskCancelled : public std::exception {
 public:
  const char* what() const noexcept override { return "cancelled"; }
};

namespace detail {

// A coroutine that continues when its wait is over. It is in the list of a task or of the loop.
struct Waiter : Link {
  std::coroutine_handle<> waiting;
};

// The state that all copies of a task share. Main thread only.
class TaskState {
 public:
  virtual ~TaskState();
  void end(TaskStatus how, std::exception_ptr why = nullptr) noexcept;  // Only the first call has an effect.
  void check();  // Throws unless the task has completed.

  TaskStatus status = TaskStatus::Running;
  bool seen = false;  // Whether anybody has looked at the error.
  std::exception_ptr error;
  Link waiters;
  std::optional<std::stop_callback<std::function<void()>>> stop;
};
using TaskPointer = std::shared_ptr<TaskState>;

struct Nothing {};
template <class T>
using Stored = std::conditional_t<std::is_void_v<T>, Nothing, T>;

template <class T>
class TaskValue : public TaskState {
 public:
  std::optional<Stored<T>> value;
};
template <class T>
TaskPointer newTask() {
  return TaskPointer(static_cast<TaskState*>(new TaskValue<T>));
}
template <class T>
std::optional<Stored<T>>& valueOf(const TaskPointer& task) {
  return static_cast<TaskValue<T>&>(*task).value;
}

struct TaskAwaiter : Waiter {
  explicit TaskAwaiter(TaskPointer awaited) noexcept : task(std::move(awaited)) {}
  bool await_ready() const noexcept { return task->status != TaskStatus::Running; }
  void await_suspend(std::coroutine_handle<> coroutine) noexcept {
    waiting = coroutine;
    task->waiters.append(*this);
  }
  TaskPointer task;
};

struct SettledAwaiter : TaskAwaiter {
  using TaskAwaiter::TaskAwaiter;
  void await_resume() const noexcept {}
};

struct NextFrame : Waiter {
  bool await_ready() const noexcept { return false; }
  void await_suspend(std::coroutine_handle<> coroutine) noexcept;
  void await_resume() const noexcept {}
};

}  // namespace detail
}  // namespace engine
