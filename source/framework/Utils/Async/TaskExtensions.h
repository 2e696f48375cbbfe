#pragma once
#include "engine/core/Event.h"

// What happens to the errors of a task that nobody awaits:
//
//   forget(Save());            the usual case: a failure is logged
//   Catch(_loading = Load());  the same for a task that is kept, for CompletedSuccessfully(_loading)
//   Catch(Load(), [this](const std::exception_ptr& error) { … });  a failure is dealt with here
//
// A cancelled task has not failed. For work that must not be cancelled either, use RunAsync(): it is like
// Catch(), but also reports a cancellation, as the error TaskCancelled.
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

// Returns false while the task is running, and for an empty one.
template <class T>
bool CompletedSuccessfully(const Task<T>& task) {
  return task.status() == TaskStatus::Completed;
}
template <class T>
bool CompletedSuccessfully(const std::optional<Task<T>>& task) {
  return task && CompletedSuccessfully(*task);
}

// Calls all listeners of an event and ends when all their tasks have ended. It fails with the first failure,
// or else is cancelled when one of them was cancelled. When a listener throws, the remaining ones are not
// called.
Task<> SafeInvokeAsync(Event<Task<>()> event);

}  // namespace Aldoran

namespace Tessarin {

using Aldoran::Catch;
using Aldoran::CompletedSuccessfully;
using Aldoran::RunAsync;
using Aldoran::SafeInvokeAsync;

}  // namespace Tessarin
