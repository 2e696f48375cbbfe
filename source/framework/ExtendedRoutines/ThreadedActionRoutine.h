#pragma once
#include <future>

#include "framework/ExtendedRoutines/Routine.h"

namespace Aldoran::ExtendedRoutines {

// Calls a function on a thread of its own. It finishes when the function returns, or fails with its error,
// but it notices that only while Steps wait for it. The function must not use anything that belongs to the
// main thread, such as a Ref. It can't be interrupted: destroying the routine waits for its return.
class ThreadedActionRoutine final : public Routine {
 public:
  explicit ThreadedActionRoutine(std::function<void()> threadedAction, std::string name = {})
      : Routine(std::move(name)), _action(std::move(threadedAction)) {}

 private:
  void OnStarted() override { _action ? void(_thread = std::async(std::launch::async, _action)) : Finish(); }
  bool MustFinish() override {
    if (_thread.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
    try {
      _thread.get();
    } catch (...) { Throw(std::current_exception()); }
    return true;
  }
  std::function<void()> _action;
  std::future<void> _thread;
};

}  // namespace Aldoran::ExtendedRoutines
