#pragma once
#include "framework/ExtendedRoutines/Routine.h"

namespace Aldoran::ExtendedRoutines {

// Calls a function when it is started, and is finished at once.
class ActionRoutine final : public Routine {
 public:
  explicit ActionRoutine(std::function<void()> action, std::string name = {})
      : Routine(std::move(name)), _action(std::move(action)) {}

 private:
  void OnStarted() override {
    if (_action) _action();
    Finish();
  }
  std::function<void()> _action;
};

}  // namespace Aldoran::ExtendedRoutines
