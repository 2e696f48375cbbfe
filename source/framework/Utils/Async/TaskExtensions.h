#pragma once
#include "engine/core/Event.h"

// What becomes of a task that nobody awaits:
//
//   forget(Save());            the usual case: a failure is logged
//   Catch(_loading = Load());  the same for a task that is kept, for CompletedSuccessfully(_loading)
//   Catch(Load(), [this](const std::exception_ptr& error) { … });  a failure is dealt with here
//
// A task that was cancelled has not failed. RunAsync() is Catch() for work that must not be cancelled either;
// the error is TaskCancelled then.
namespace Aldoran {

using ErrorHandler = std::function<void(const std::exception_ptr&)>;  // Its own errors are logged.
void HandleError(Task<> task, bool includesCancellation, ErrorHandler handler);

template <class T>
void Catch(const Task<T>& task, ErrorHandler handler = {}) {
  HandleError(Task<>(task.state()), false, std::move(handler));
}
template <class T>
void RunAsync(const Task<T>& task, ErrorHandler handler = {}) {
  HandleError(Task<>(task.state()), true, std::move(handler));
}

// False while the task runs, and for none.
template <class T>
bool CompletedSuccessfully(const Task<T>& task) {
  return task.status() == TaskStatus::Completed;
}
template <class T>
bool CompletedSuccessfully(const std::optional<Task<T>>& task) {
  return task && CompletedSuccessfully(*task);
}

// Calls all listeners of an event and ends when all their tasks have ended. It fails with the first failure,
// or else is cancelled if one of them was. When a listener throws, those after it are not called.
Task<> SafeInvokeAsync(Event<Task<>()> event);

}  // namespace Aldoran

namespace Tessarin {

using Aldoran::Catch;
using Aldoran::CompletedSuccessfully;
using Aldoran::RunAsync;
using Aldoran::SafeInvokeAsync;

}  // namespace Tessarin
