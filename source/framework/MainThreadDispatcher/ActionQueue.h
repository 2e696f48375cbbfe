#pragma once
#include <atomic>
#include <mutex>
#include <queue>

namespace Aldoran::MainThreadDispatcher {

// Actions that any thread may add and that one thread runs.
class ActionQueue {
 public:
  using Action = std::function<void()>;

  void Enqueue(Action action);  // From any thread.

  // Runs everything, the oldest first, also what is added meanwhile. An error ends only its action.
  void Invoke();
  void Clear();

 private:
  Action Dequeue();

  std::mutex _locker;
  std::queue<Action> _actions;
  std::atomic<bool> _pendingActions = false;  // Spares the main thread the lock.
};

}  // namespace Aldoran::MainThreadDispatcher
