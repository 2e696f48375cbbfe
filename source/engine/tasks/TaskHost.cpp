/*
 * Ties routines and awaiting coroutines to the life of their object. Routines are started into
 * routines_, and endLife() expires the host, ends its coroutines and then stops its routines.
 */
#include "engine/tasks/TaskHost.h"

#include <cassert>

#include "engine/core/Log.h"
#include "engine/tasks/Routine.h"

namespace engine {

TaskHost::~TaskHost() {
  assert((coroutines_.empty() || !coroutines_.open()) && "endLife() comes before the destructor");
  endLife();
}

std::shared_ptr<Routine> TaskHost::startRoutine(Steps steps) {
  if (!alive()) return nullptr;
  if (!canRunRoutines()) {
    logWarning("a routine was not started: its object is inactive", this);
    return nullptr;
  }
  return Routine::start(std::move(steps), &routines_);
}

void TaskHost::stopRoutine(const std::shared_ptr<Routine>& routine) {
  if (routine) routine->stop();
}

void TaskHost::stopRoutines() {
  Link stopping;
  // The routines move to a local list, so the loop doesn't depend on what happens to routines_
  // while clean-up code runs.
  stopping.appendAll(routines_);
  while (!stopping.empty()) {
    Routine& newest = static_cast<Routine::Place&>(stopping.last()).routine;
    // Unlinked here, so that the loop gets shorter whatever stop() does.
    newest.atHost_.unlink();
    newest.stop();
  }
}

void TaskHost::endLife() noexcept {
  expire();
  coroutines_.endAll();
  stopRoutines();
}

}  // namespace engine
