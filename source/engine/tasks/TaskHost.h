#pragma once
#include <memory>

#include "engine/core/Ref.h"
#include "engine/tasks/CoroutineFrames.h"

namespace engine {

class Routine;
class Steps;

// Base of what lives in a scene and has coroutines of its own. They never outlive it: its owner calls
// endLife() before the destructor, while the object is still whole.
class TaskHost : public Tracked {
 public:
  ~TaskHost() override;

  // Runs the first part inside the call. On an inactive host nothing starts, and it returns null.
  std::shared_ptr<Routine> startRoutine(Steps steps);
  // Null and a routine that has ended are ignored.
  void stopRoutine(const std::shared_ptr<Routine>& routine);
  void stopRoutines();  // Also called by whoever makes this host inactive.

  // Every Ref reads null, routines stop, awaited tasks end cancelled. Not from within its own coroutines.
  void endLife() noexcept;

 protected:
  virtual bool canRunRoutines() const { return true; }

 private:
  friend class CoroutineOwner;
  friend class Routine;
  mutable CoroutineFrames coroutines_;
  Link routines_;
};

// For a host without a scene: std::unique_ptr<Hero, EndAndDelete>.
struct EndAndDelete {
  void operator()(TaskHost* host) const noexcept {
    host->endLife();
    delete host;
  }
};
template <class T>
using Owned = std::unique_ptr<T, EndAndDelete>;

}  // namespace engine
