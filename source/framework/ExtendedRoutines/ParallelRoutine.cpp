/*
 * Runs a group of SimpleRoutines as one. Each part reports its end to CountEnd(), which finishes
 * the whole when the count reaches the number of parts. Starting, pausing, cancelling and
 * disposing go through an ErrorCollector, so an error in one part doesn't cost the others their
 * turn.
 */
#include "framework/ExtendedRoutines/ParallelRoutine.h"

#include "framework/ErrorCollector.h"

namespace Aldoran::ExtendedRoutines {

ParallelRoutine::ParallelRoutine(std::vector<Steps> steps, std::string name, const Host& host)
    : Routine(std::move(name)) {
  for (Steps& each : steps) {
    _routines.push_back(std::make_shared<SimpleRoutine>(std::move(each), std::string(), host));
    _routines.back()->OnFinishedCallback.add(this, &ParallelRoutine::CountEnd);
  }
}

void ParallelRoutine::Start() {
  if (IsStarted() || IsCanceled() || IsFinished()) return;
  // A part can end inside its own Start(), and the last one clears _self through OnFinished().
  // This copy keeps the object alive until the loop is over.
  const auto held = _self = shared_from_this();
  ErrorCollector errors;
  errors.Try([this] { Routine::Start(); });
  // Without parts nothing would ever call CountEnd().
  if (_routines.empty()) errors.Try([this] { Finish(); });
  for (const auto& routine : _routines) errors.Try([&] { routine->Start(); });
  errors.Throw();
}

void ParallelRoutine::CountEnd() {
  const auto held = shared_from_this();
  if (++_doneCount == _routines.size() && !_isCancelling) Finish();
}

void ParallelRoutine::Pause(bool pause) {
  if (pause == IsPaused()) return;
  ErrorCollector errors;
  errors.Try([&] { Routine::Pause(pause); });
  for (const auto& routine : _routines) errors.Try([&] { routine->Pause(pause); });
  errors.Throw();
}

void ParallelRoutine::Cancel() {
  if (IsCanceled() || IsFinished()) return;
  const auto held = shared_from_this();  // its parts may be its last holders
  ErrorCollector errors;
  // Cancelled parts are counted as well. Without the flag, the third of three would call Finish(),
  // and Routine::Cancel() would then return early without marking the whole as cancelled.
  _isCancelling = true;
  for (const auto& routine : _routines) errors.Try([&] { routine->Cancel(); });
  _isCancelling = false;
  errors.Try([this] { Routine::Cancel(); });
  errors.Throw();
}

void ParallelRoutine::Dispose() {
  if (IsDisposed()) return;
  const auto held = shared_from_this();
  ErrorCollector errors;
  for (const auto& routine : _routines) errors.Try([&] { routine->Dispose(); });
  errors.Try([this] { Routine::Dispose(); });
  errors.Throw();
}

}  // namespace Aldoran::ExtendedRoutines
