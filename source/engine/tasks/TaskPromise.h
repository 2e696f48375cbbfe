/*
 * Connects a coroutine that returns a Task to the TaskState shared by all copies of that Task. The
 * promise creates the state, begin() hands out a Task for it, and a return or an exception ends
 * it, which queues the waiters. The state outlives the coroutine for as long as a Task holds it.
 */
#pragma once
#include "engine/tasks/CoroutineOwner.h"
#include "engine/tasks/TaskState.h"

namespace engine {

template <class T>
class Task;

namespace detail {

class TaskPromiseBase : public CoroutineOwner {
 public:
  template <class... A>
  explicit TaskPromiseBase(TaskPointer task, A&... a) noexcept
      : CoroutineOwner(a...), task_(std::move(task)) {}
  ~TaskPromiseBase();

  Start initial_suspend() const noexcept { return start(); }
  // The coroutine frees itself at its end. The promise's destructor then tries to cancel the task,
  // which has no effect on one that has ended.
  std::suspend_never final_suspend() const noexcept { return {}; }
  void unhandled_exception() noexcept;

 protected:
  void setHandle(std::coroutine_handle<> coroutine) noexcept;
  TaskPointer task_;
};

template <class T>
class TaskResult : public TaskPromiseBase {
 public:
  template <class... A>
  explicit TaskResult(A&... a) : TaskPromiseBase(newTask<T>(), a...) {}
  template <class U = T>
    requires std::convertible_to<U, T>
  void return_value(U&& value) {
    // The value is stored before the task ends. If storing it throws, the task is still running
    // and unhandled_exception() can make it fail.
    valueOf<T>(task_).emplace(std::forward<U>(value));
    task_->end(TaskStatus::Completed);
  }
};
// A promise type may not have both return_value() and return_void(), so void needs its own class.
template <>
class TaskResult<void> : public TaskPromiseBase {
 public:
  template <class... A>
  explicit TaskResult(A&... a) : TaskPromiseBase(newTask<void>(), a...) {}
  void return_void() noexcept { task_->end(TaskStatus::Completed); }
};

template <class T>
class TaskPromise : public TaskResult<T> {
 public:
  using ReturnObject = Task<T>;
  using TaskResult<T>::TaskResult;
  // from_promise() is valid only for the coroutine's actual promise type, so a derived promise has
  // to make the handle itself and pass it in.
  Task<T> begin(std::coroutine_handle<> coroutine) noexcept {
    this->setHandle(coroutine);
    return Task<T>(this->task_);
  }
  Task<T> get_return_object() noexcept {
    return begin(std::coroutine_handle<TaskPromise>::from_promise(*this));
  }
};

}  // namespace detail
}  // namespace engine

template <class T, class... A>
struct std::coroutine_traits<engine::Task<T>, A...> {
  using promise_type = typename engine::detail::PromiseFor<engine::detail::TaskPromise<T>, A...>::Type;
};
