/*
 * Connects one queue for the whole process to the engine's loop. Dispatch() only adds to it, the
 * two hooks in the frame run it until it is empty, and the hook at shutdown drops the remaining
 * actions without running them.
 */
#include "framework/MainThreadDispatcher/Dispatcher.h"

#include "framework/MainThreadDispatcher/ActionQueue.h"

namespace Aldoran::MainThreadDispatcher {

namespace {

ActionQueue& Queue() {
  static ActionQueue& queue = *new ActionQueue;  // threads may still dispatch while the program's statics go
  return queue;
}

void RunActions() { Queue().Invoke(); }

const LoopHook hooks[] = {{LoopPlace::Update, &RunActions},
                          {LoopPlace::LateUpdate, &RunActions},
                          {LoopPlace::ShutDownServices, [] { Queue().Clear(); }}};

}  // namespace

void Dispatcher::Dispatch(std::function<void()> action) { Queue().Enqueue(std::move(action)); }

}  // namespace Aldoran::MainThreadDispatcher
