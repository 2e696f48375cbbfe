#pragma once
#include <atomic>
#include <mutex>
#include <queue>

namespace Aldoran::MainThreadDispatcher {

// Functions that any thread may add and that one thread runs.
class ActionQueue {
 public:
  using Action = std::function<void()>;

  void Enqueue(Action action);  // May be called from any thread.

  // Runs all actions, the oldest first, including those that are added meanwhile. An error ends only its own
  // action.
  void Invoke();
  void Clear();

 private:
  Action Dequeue();

  std::mutex _locker;
  std::queue<Action> _actions;
  // Lets the main thread skip the lock when there is nothing to do.
  std::atomic<bool> _pendingActions = false;
};

}  // namespace Aldoran::MainThreadDispatcher
