#pragma once
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

// For work that is done once, such as an initialisation: who comes while it runs waits for the same end, and only
// after a failure it starts again. The task is kept by the caller.
//
//   Task<> Door::OpenAsync() { return RunOnce(_opening, [this] { return Open(); }); }
template <class Start>
Task<> RunOnce(std::optional<Task<>>& task, Start start) {
  if (!task || (task->done() && !CompletedSuccessfully(task))) task = start();
  return *task;
}

}  // namespace Tessarin
