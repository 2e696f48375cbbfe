/*
 * Keeps the state of a routine in flags and tells listeners first, then the hook, about each
 * change. A flag is set before anybody hears of it, so the same call made again from a listener
 * returns at once. Cancel() and the first Throw() go on to Finish() and Dispose(), while a normal
 * end calls only Finish().
 */
#include "framework/ExtendedRoutines/Routine.h"

#include "engine/core/TypeName.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "framework/ErrorCollector.h"

namespace Aldoran::ExtendedRoutines {

namespace {

constexpr const char* showLogKey = "Routine_Log";

}  // namespace

void Routine::Start() {
  if (_started || _canceled || _finished) return;
  _started = true;
  OnStartedCallback.callAll();
  OnStarted();
}

void Routine::Pause(bool pause) {
  if (pause == _paused) return;
  _paused = pause;
  OnPausedCallback.callAll(pause);
  OnPaused(pause);
}

void Routine::Cancel() {
  if (_canceled || _finished) return;
  _canceled = true;
  OnCanceledCallback.callAll();
  ErrorCollector errors;
  errors.Try([this] { OnCanceled(); });
  // Has to come before Finish(), which completes the same source. The other way round, the task of
  // a cancelled routine would end like a successful one.
  _completion.cancel();
  errors.Try([this] { Finish(); });
  errors.Try([this] { Dispose(); });
  errors.Throw();
}

void Routine::Finish() {
  if (_finished) return;
  _finished = true;
  OnFinishedCallback.callAll();
  const OnExit completed([this] { _completion.complete(); });  // whoever awaits it goes on in any case
  OnFinished();
}

void Routine::Dispose() {
  if (_disposed) return;
  _disposed = true;
  OnDisposedCallback.callAll();
  OnDisposed();
}

void Routine::Throw(const std::exception_ptr& exception) {
  // Only the first error is kept and ends the routine. Later ones are still passed to listeners
  // and the hook, and logged.
  const bool isFirst = !_exception;
  if (isFirst) _exception = exception;
  OnExceptionCallback.callAll(exception);
  ErrorCollector errors;
  errors.Try([&] { OnException(exception); });
  if (isFirst) {
    _completion.fail(exception);
    (void)GetTask().error();  // seen: it is logged below, also when nobody awaits the task
    errors.Try([this] { Finish(); });
    errors.Try([this] { Dispose(); });
  }
  logError(exception, ToString() + " failed");
  if (const auto others = errors.ToException()) logError(others, "ending " + ToString() + " failed");
}

// The first call starts the routine, and on later ones Start() returns at once. MustFinish() isn't
// asked when the routine has already finished, for example because a listener cancelled it during
// the start. A cancelled routine therefore counts as over, but one that has failed throws.
bool Routine::isOver() {
  if (_exception) throw RoutineException("a routine has failed: " + ToString());
  Start();
  if (!_finished && !MustFinish()) return false;
  Finish();
  return true;
}

bool Routine::GetShowLog() { return Device::preferences().getInt(showLogKey, 0) != 0; }

void Routine::SetShowLog(bool showLog) { Device::preferences().setInt(showLogKey, showLog ? 1 : 0); }

std::string Routine::ToString() const { return _name + " (" + shortTypeName(typeid(*this)) + ")"; }

bool SafeCancel(const std::shared_ptr<Routine>& routine) {
  if (SafeFinished(routine)) return false;
  routine->Cancel();
  return true;
}

bool SafeFinished(const std::shared_ptr<Routine>& routine) { return !routine || routine->IsFinished(); }

}  // namespace Aldoran::ExtendedRoutines
