/*
 * Watches a task to its end and passes its error to a handler or, without one, to the log.
 */
#include "framework/Utils/Async/TaskExtensions.h"

namespace Aldoran {

namespace {

Task<> HandleErrorAsync(Task<> task, bool includesCancellation, ErrorHandler handler) {
  co_await task.settled();
  std::exception_ptr error = task.error();
  // A cancellation gets an error of its own here; otherwise the next line could end without a
  // report.
  if (includesCancellation && task.status() == TaskStatus::Cancelled)
    error = std::make_exception_ptr(TaskCancelled());
  if (!error) co_return;
  try {
    handler ? handler(error) : logError(error, "a task failed");
  } catch (...) { logError(std::current_exception(), "a task's error handler failed"); }
}

}  // namespace

void HandleError(Task<> task, bool includesCancellation, ErrorHandler handler) {
  forget(HandleErrorAsync(std::move(task), includesCancellation, std::move(handler)));
}

Task<> SafeInvokeAsync(Event<Task<>()> event) { co_await whenAll(event.askAll()); }

}  // namespace Aldoran
