#pragma once
#include "engine/tasks/TaskSource.h"

namespace engine::detail {

// The coroutines that will continue in the loop's next step for tasks.
class TaskQueue {
 public:
  static void makeReady(Link& waiters) noexcept;  // Moves the waiters to this queue.
  static void waitForFrame(Waiter& waiter) noexcept;
  static void waitForTime(double realTime, const TaskSource<>& source);
};

}  // namespace engine::detail
