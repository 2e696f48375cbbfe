/*
 * Runs Steps in an engine coroutine and ties them to an optional host. Start() wraps the steps in
 * Execute(), which turns their end into Finish(), Throw() or Cancel(). Routines with a host are
 * entered in sWithHost, which FollowHosts() goes through to pause, continue or cancel them, and
 * OnFinished() takes them out again. Pausing, cancelling and disposing are passed on to the
 * routine for which the steps are waiting.
 */
#include "framework/ExtendedRoutines/SimpleRoutine.h"

#include "engine/tasks/Routine.h"
#include "framework/ErrorCollector.h"

namespace Aldoran::ExtendedRoutines {

const LoopHook SimpleRoutine::hooks[] = {{LoopPlace::FixedSteps, &SimpleRoutine::FollowHosts},
                                         {LoopPlace::Coroutines, &SimpleRoutine::FollowHosts},
                                         {LoopPlace::LateUpdate, &SimpleRoutine::FollowHosts}};

std::shared_ptr<SimpleRoutine> SimpleRoutine::StartRoutine(Steps steps, std::string name, Host host) {
  auto routine = std::make_shared<SimpleRoutine>(std::move(steps), std::move(name), std::move(host));
  routine->Start();
  return routine;
}

void SimpleRoutine::CancelAll(const Component& host) {
  ForEachWithHost([&](SimpleRoutine& routine) {
    if (*routine._host == &host) routine.Cancel();
  });
}

void SimpleRoutine::FollowHosts() { ForEachWithHost(std::mem_fn(&SimpleRoutine::FollowHost)); }

template <class Call>
void SimpleRoutine::ForEachWithHost(const Call& call) {
  ErrorCollector errors;
  // Goes through a copy, because a routine that is cancelled in the call removes itself from
  // sWithHost. The copy also keeps it alive until the call returns.
  for (const auto& routine : std::vector(sWithHost)) errors.Try([&] { call(*routine); });
  errors.Throw();
}

void SimpleRoutine::Start() {
  if (IsStarted() || IsCanceled() || IsFinished()) return;
  ErrorCollector errors;
  errors.Try([this] { Routine::Start(); });
  // Having no host is fine, but a host that was given and is null by now cancels the routine
  // before any step runs.
  if (!_steps || (_host && !*_host)) {
    errors.Try([this] { Cancel(); });
  } else if (!IsFinished()) {  // whoever heard of the start may have cancelled it
    // Execute() first yields a frame, so _coroutine is set before the steps begin and Pause() or
    // Dispose() can reach it from inside them.
    _coroutine = engine::Routine::start(Execute(std::move(_steps)));
    _coroutine->pause();  // until GoOn()
    if (_host) sWithHost.push_back(std::static_pointer_cast<SimpleRoutine>(shared_from_this()));
    if (_host && !(*_host)->activeAndEnabled())
      errors.Try([this] { FollowHost(); });
    else
      GoOn();
  }
  errors.Throw();
}

Steps SimpleRoutine::Execute(Steps steps) {
  const OnExit ended([this] { Cancel(); });  // in the middle, or else it has finished
  std::exception_ptr error;
  co_yield frame;  // nothing happens before GoOn()
  try {
    co_yield std::move(steps);
  } catch (const TaskCancelled&) { Cancel(); } catch (...) {
    error = std::current_exception();
  }
  // After TaskCancelled this calls Finish() too, which does nothing because Cancel() has already
  // finished the routine.
  error ? Throw(error) : Finish();
}

void SimpleRoutine::GoOn() {
  // A listener of the start may have paused the routine before there was a coroutine, so that
  // pause is applied here.
  _coroutine->pause(IsPaused());
  _coroutine->skipWait();
}

void SimpleRoutine::FollowHost() {
  const Component* const host = _host->get();
  if (!host) return Cancel();
  // The two flags have opposite meanings, so unequal means no change: false and an active host
  // (true) return here. When the host is switched off, false meets false, and the routine is
  // paused.
  if (_isHostInactive != host->activeAndEnabled()) return;
  _isHostInactive = !_isHostInactive;
  ErrorCollector errors;
  errors.Try([this] { Pause(_isHostInactive); });
  if (!_isHostInactive) GoOn();
  errors.Throw();
}

void SimpleRoutine::Pause(bool pause) {
  if (pause == IsPaused()) return;
  ErrorCollector errors;
  errors.Try([&] { Routine::Pause(pause); });
  // Resume() while the host is off clears IsPaused(), but the coroutine stands still until
  // FollowHost() finds the host on again.
  if (_coroutine) _coroutine->pause(pause || _isHostInactive);
  if (const auto current = GetCurrentRoutine()) errors.Try([&] { current->Pause(pause); });
  errors.Throw();
}

void SimpleRoutine::Cancel() {
  if (IsCanceled() || IsFinished()) return;
  ErrorCollector errors;
  // Comes before Routine::Cancel(), whose Dispose() stops the coroutine through which the current
  // routine is found.
  if (const auto current = GetCurrentRoutine()) errors.Try([&] { current->Cancel(); });
  errors.Try([this] { Routine::Cancel(); });
  errors.Throw();
}

void SimpleRoutine::Dispose() {
  if (IsDisposed()) return;
  const auto held = shared_from_this();  // the steps may be its last holder
  ErrorCollector errors;
  if (const auto current = GetCurrentRoutine()) errors.Try([&] { current->Dispose(); });
  if (_coroutine) _coroutine->stop();
  errors.Try([this] { Routine::Dispose(); });
  errors.Throw();
}

void SimpleRoutine::OnFinished() {
  std::erase_if(sWithHost, [this](const auto& each) { return each.get() == this; });
}

std::shared_ptr<Routine> SimpleRoutine::GetCurrentRoutine() const {
  // Null before the start, and while the steps wait for something that isn't a Routine.
  return _coroutine ? std::dynamic_pointer_cast<Routine>(_coroutine->waitsFor()) : nullptr;
}

}  // namespace Aldoran::ExtendedRoutines
