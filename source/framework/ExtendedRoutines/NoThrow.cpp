/*
 * Wraps steps in a coroutine that keeps their error to itself, so whoever yields the wrapper goes
 * on as after a normal end.
 */
#include "framework/ExtendedRoutines/NoThrow.h"

namespace Aldoran::ExtendedRoutines {

Steps NoThrow(Steps steps, std::function<void(const std::exception_ptr&)> onCatched) {
  std::exception_ptr error;
  try {
    co_yield std::move(steps);
  } catch (const TaskCancelled&) {
    co_return;  // what they belonged to was destroyed
  } catch (...) { error = std::current_exception(); }
  if (!error) co_return;
  // An error of the handler is logged too and doesn't reach whoever runs the steps.
  try {
    onCatched ? onCatched(error) : logError(error, "steps failed");
  } catch (...) { logError(std::current_exception(), "an error's handler failed"); }
}

}  // namespace Aldoran::ExtendedRoutines
