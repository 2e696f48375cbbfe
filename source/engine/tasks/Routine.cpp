/*
 * Advances Steps coroutines from the game loop, each routine being a chain of nested calls.
 * start() runs the first part and lists the routine; from then on stepAll() steps it in each pass.
 * step() guards against re-entry and calls advance(), which resumes the innermost Steps until one
 * has to wait. When a routine ends during its step, step() cleans up and wakes the routines that
 * wait for it.
 */
#include "engine/tasks/Routine.h"

#include "engine/core/Log.h"
#include "engine/frame/Loop.h"

namespace engine {

struct Routine::Runner {
  static inline std::vector<std::shared_ptr<Routine>> running;
  static inline Link endOfFrame;  // in the order in which the waits began

  static void stepAll() {
    const std::size_t count = running.size();  // those started meanwhile have had their first part
    for (std::size_t i = 0; i < count; ++i) {
      Routine& routine = *running[i];  // the list may move; the routine stays until the end of the pass
      routine.step();
    }
    std::erase_if(running, [](const auto& routine) { return routine->ended(); });
  }

  static void endFrame() {
    Link due;  // a wait that begins from here on means the next frame's end
    due.appendAll(endOfFrame);
    while (!due.empty()) {
      Routine& routine = static_cast<Place&>(due.first()).routine;
      routine.waiting_.unlink();
      if (routine.paused_) {
        // A paused routine queues again for the next frame's end.
        endOfFrame.append(routine.waiting_);
      } else {
        routine.skipWait();
      }
    }
  }

  static void stopAll() {
    while (!running.empty()) {
      // This pointer keeps the routine alive once it has left the list. It leaves before stop(),
      // whose clean-up code may change the list.
      const std::shared_ptr<Routine> newest = std::move(running.back());
      running.pop_back();
      newest->stop();
    }
  }

  static inline const LoopHook hooks[] = {{LoopPlace::Routines, &stepAll},
                                          {LoopPlace::EndOfFrameWaits, &endFrame},
                                          {LoopPlace::ShutDownTasks, &stopAll}};
};

std::shared_ptr<Routine> Routine::start(Steps steps) { return start(std::move(steps), nullptr); }

std::shared_ptr<Routine> Routine::start(Steps steps, Link* host) {
  std::shared_ptr<Routine> routine(new Routine(std::move(steps)));
  // Linked before the first part runs: if that part ends the routine, finish() unlinks it again.
  if (host) host->append(routine->atHost_);
  routine->step();
  if (!routine->ended()) Runner::running.push_back(routine);
  return routine;
}

void Routine::stop() noexcept {
  if (ended()) return;
  // Set first, so that clean-up code which calls stop() again returns at once.
  end_ = End::Stopped;
  atHost_.unlink();
  waiting_.unlink();
  // A coroutine can't be destroyed while it runs, so step() ends it after advance() has returned.
  if (!stepping_) steps_.end();
}

void Routine::skipWait() {
  if (ended() || stepping_) return;
  Steps::Promise* const steps = innermost();
  if (steps && steps->wait_ != Wait::Kind::Condition) {
    waiting_.unlink();
    steps->wait_ = Wait::Kind::None;
  }
  step();
}

std::shared_ptr<Waitable> Routine::waitsFor() const {
  const Steps::Promise* const steps = innermost();
  return steps && steps->wait_ == Wait::Kind::Condition ? steps->waitable_ : nullptr;
}

void Routine::step() {
  if (paused_ || stepping_ || ended()) return;
  stepping_ = true;
  // Steps can nest, because a running part may start another routine; the outer one is current
  // again afterwards.
  Routine* const outer = std::exchange(current_, this);
  advance();
  current_ = outer;
  stepping_ = false;
  if (!ended()) return;
  steps_.end();
  while (!waiters_.empty()) {
    Routine& waiter = static_cast<Place&>(waiters_.first()).routine;
    // Unlinked here because step() returns at once for a paused waiter, which would otherwise stay
    // first and keep this loop going for ever.
    waiter.waiting_.unlink();
    waiter.step();
  }
}

// Follows the nested calls to the one that runs next. If A waits for B and B for C, the result is
// C; if C has gone, it is B, with TaskCancelled as its error.
Steps::Promise* Routine::innermost() const {
  Steps::Promise* steps = steps_.promise_;
  while (steps && steps->wait_ == Wait::Kind::Steps) {
    if (!steps->steps_) {  // ended with their host
      steps->wait_ = Wait::Kind::None;
      steps->error_ = std::make_exception_ptr(TaskCancelled());
      break;
    }
    steps = steps->steps_.promise_;
  }
  return steps;
}

void Routine::advance() {
  Steps::Promise* steps = innermost();
  if (!steps) return finish(std::make_exception_ptr(TaskCancelled()));
  while (true) {
    // Only a stop inside waitIsOver() returns here. After a stop in an inner part, both values are
    // true, and the caller still runs up to its next wait.
    const bool stoppedBefore = ended();
    if (!steps->waitIsOver() || paused_ || ended() != stoppedBefore) return;  // a condition may do all that
    waiting_.unlink();
    steps->wait_ = Wait::Kind::None;
    steps->handle.resume();
    if (steps->handle.done()) {
      // Moved out before steps_.end() ends the coroutine whose promise holds it.
      std::exception_ptr error = std::move(steps->error_);
      steps = steps->caller_;
      if (!steps) return finish(std::move(error));
      steps->steps_.end();
      steps->wait_ = Wait::Kind::None;
      steps->error_ = std::move(error);
      continue;  // also when it has been stopped: its part ends with a wait
    }
    if (ended()) return;
    if (steps->wait_ == Wait::Kind::EndOfFrame) Runner::endOfFrame.append(waiting_);
    if (steps->wait_ == Wait::Kind::Steps) {
      // The loop goes on with the inner Steps at once, so a nested call costs no frame.
      Steps::Promise* const inner = steps->steps_.promise_;
      inner->caller_ = steps;
      steps = inner;
    }
  }
}

// No error means Finished, TaskCancelled means Stopped, and any other error means Failed and is
// kept and logged.
void Routine::finish(std::exception_ptr error) noexcept {
  atHost_.unlink();
  waiting_.unlink();
  End end = End::Finished;
  if (error) {
    try {
      std::rethrow_exception(error);
    } catch (const TaskCancelled&) { end = End::Stopped; } catch (...) {
      end = End::Failed;
      error_ = std::move(error);
      logError(error_, "a routine failed");
    }
  }
  // A stop() during the last part has already set the end, which then stays Stopped.
  if (!ended()) end_ = end;
}

}  // namespace engine
