/*
 * Runs at most one reboot at a time and lets all callers share its result. TriggerReboot publishes
 * the task in _reboot, and Run carries out the steps and settles that task.
 */
#include "Core/RebootController.h"

#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

void RebootController::Dispose() {
  OnBeforeReboot = {};
  OnBeforeRebootAsync = {};
  _isDisposed = true;
}

Task<bool> RebootController::TryRebootAsync() {
  if (!CanReboot()) co_return false;
  co_await TriggerReboot();
  co_return true;
}

Task<> RebootController::RebootWhenAllowedAsync(std::stop_token stop) {
  while (!CanReboot() && !stop.stop_requested() && !_isDisposed) co_await nextFrame();
  // The loop ends for several reasons, so a stop or the disposal is told apart from the permission
  // here.
  if (stop.stop_requested() || _isDisposed) throw TaskCancelled();
  co_await TriggerReboot();
}

Task<> RebootController::TriggerReboot() {
  if (_reboot) return *_reboot;
  const TaskSource<> reboot;
  _reboot = reboot.task();  // before the first step: that one may ask for a reboot, too
  forget(Run(reboot));
  // Taken from the source, not from _reboot, which is empty again if Run has already ended.
  return reboot.task();
}

Task<> RebootController::Run(TaskSource<> reboot) {
  // Also runs after a failure, so that the next call can start a new reboot.
  const OnExit done([this] { _reboot.reset(); });
  try {
    _state = Phase::PreparingToReboot;
    co_await _handler->TriggerBeforeReboot();
    OnBeforeReboot();
    co_await SafeInvokeAsync(OnBeforeRebootAsync);
    _state = Phase::Rebooting;
    co_await _handler->TriggerReboot();
    reboot.complete();
  } catch (const TaskCancelled&) { reboot.cancel(); } catch (...) {
    reboot.fail(std::current_exception());
  }
}

}  // namespace Tessarin
