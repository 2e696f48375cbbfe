#pragma once
#include "engine/tasks/TaskSource.h"

namespace engine::detail {

// The coroutines that the loop lets go on.
class TaskQueue {
 public:
  static void makeReady(Link& waiters) noexcept;  // The waiters continue in the loop's next step for tasks.
  static void waitForFrame(Waiter& waiter) noexcept;
  static void waitForTime(double realTime, const TaskSource<>& source);
};

}  // namespace engine::detail
