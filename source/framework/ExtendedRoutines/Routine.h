#pragma once
#include "engine/tasks/Service.h"
#include "engine/tasks/Waitable.h"
#include "framework/IDisposable.h"

namespace Aldoran::ExtendedRoutines {

// Work on the main thread that is split over frames, and that others can follow, pause, cancel and await.
// SimpleRoutine runs Steps. For other kinds of work, derive from this class and override MustFinish() and the
// hooks.
//
//   created --Start--> started --> finished
//                              --> cancelled or failed, which is also finished and disposed
//
// Steps may yield a routine. That starts it if necessary, and from then on it is paused and cancelled
// together with the SimpleRoutine that waits for it. When it fails, RoutineException is thrown in those
// Steps.
//
// Errors of listeners are logged and don't disturb the routine. Errors of the hooks, OnStarted() and so on,
// are thrown to the caller when everything else has been done.
class Routine : public Service, public Waitable, public IDisposable {
 public:
  explicit Routine(std::string name = {}) : _name(std::move(name)) {}

  Event<> OnStartedCallback, OnCanceledCallback, OnFinishedCallback, OnDisposedCallback;
  Event<bool> OnPausedCallback;
  Event<const std::exception_ptr&> OnExceptionCallback;

  virtual void Start();  // Only the first call has an effect, and none after Cancel().
  virtual void Pause(bool pause = true);
  void Resume() { Pause(false); }
  virtual void Cancel();  // Does nothing when it has finished.
  void Dispose() override;

  Task<> GetTask() const { return _completion.task(); }  // Completes, is cancelled or fails with the routine.

  const std::string& GetName() const { return _name; }
  std::string ToString() const;  // "Intro (SimpleRoutine)"
  bool IsStarted() const { return _started; }
  bool IsPaused() const { return _paused; }
  bool IsCanceled() const { return _canceled; }
  bool IsFinished() const { return _finished; }  // Also true after a cancellation or an error.
  bool IsDisposed() const { return _disposed; }
  bool DidThrow() const { return _exception != nullptr; }
  const std::exception_ptr& GetException() const { return _exception; }  // The first error.

  // A switch for debugging, stored in the device's preferences. No routine depends on it.
  static bool GetShowLog();
  static void SetShowLog(bool showLog);

  // Called by Steps that wait for this routine: starts it, and finishes it when MustFinish() returns true.
  bool isOver() final;

 protected:
  // Called in every frame in which somebody waits for the routine.
  virtual bool MustFinish() { return false; }

  void Finish();
  // Makes the routine fail. The error is logged, not thrown.
  void Throw(const std::exception_ptr& exception);

  virtual void OnStarted() {}
  virtual void OnCanceled() {}
  virtual void OnFinished() {}
  virtual void OnDisposed() {}
  virtual void OnException(const std::exception_ptr&) {}
  virtual void OnPaused(bool) {}

 private:
  std::string _name;
  TaskSource<> _completion;
  std::exception_ptr _exception;
  bool _started = false;
  bool _paused = false;
  bool _canceled = false;
  bool _finished = false;
  bool _disposed = false;
};

class RoutineException : public Error {
 public:
  using Error::Error;
};

// Returns false when there was nothing to cancel: no routine, or one that has finished. To clear the pointer
// as well, write SafeCancel(std::exchange(_routine, nullptr)).
bool SafeCancel(const std::shared_ptr<Routine>& routine);
bool SafeFinished(const std::shared_ptr<Routine>& routine);  // Also true for null.

}  // namespace Aldoran::ExtendedRoutines
