/*
 * A queue behind a mutex that is held only while an action is added or taken. Actions run without
 * the lock, so they may add further actions without a deadlock.
 */
#include "framework/MainThreadDispatcher/ActionQueue.h"

namespace Aldoran::MainThreadDispatcher {

void ActionQueue::Enqueue(Action action) {
  if (!action) return;
  const std::lock_guard lock(_locker);
  _actions.push(std::move(action));
  _pendingActions = true;
}

void ActionQueue::Invoke() {
  while (_pendingActions) {
    try {
      Dequeue()();
    } catch (...) { logError(std::current_exception(), "an action for the main thread failed"); }
  }
}

void ActionQueue::Clear() {
  while (_pendingActions) Dequeue();
}

// The queue must not be empty. Callers check the flag first, which is enough only while a single
// thread takes actions out.
ActionQueue::Action ActionQueue::Dequeue() {
  const std::lock_guard lock(_locker);
  Action oldest = std::move(_actions.front());
  _actions.pop();
  _pendingActions = !_actions.empty();
  return oldest;
}

}  // namespace Aldoran::MainThreadDispatcher
