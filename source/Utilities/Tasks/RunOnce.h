#pragma once
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

// For work that is done only once, such as an initialisation. A call during the work waits for its end, and
// only a call after a failure starts it again. The caller stores the task.
//
//   Task<> Door::OpenAsync() { return RunOnce(_opening, [this] { return Open(); }); }
template <class Start>
Task<> RunOnce(std::optional<Task<>>& task, Start start) {
  if (!task || (task->done() && !CompletedSuccessfully(task))) task = start();
  return *task;
}

}  // namespace Tessarin
