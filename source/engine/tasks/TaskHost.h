#pragma once
#include <memory>

#include "engine/core/Ref.h"
#include "engine/tasks/CoroutineFrames.h"

namespace engine {

class Routine;
class Steps;

// Base of objects in a scene that have coroutines of their own. The coroutines never outlive the object: its
// owner calls endLife() before the destructor, while the object is still whole.
class TaskHost : public Tracked {
 public:
  ~TaskHost() override;

  // Runs the first part inside the call. Returns null, and starts nothing, while the host is inactive.
  std::shared_ptr<Routine> startRoutine(Steps steps);
  // Ignores null and a routine that has ended.
  void stopRoutine(const std::shared_ptr<Routine>& routine);
  void stopRoutines();  // Must also be called by whoever makes this host inactive.

  // Makes every Ref read null, stops routines, and cancels awaited tasks. Must not be called by one of its
  // own coroutines.
  void endLife() noexcept;

 protected:
  virtual bool canRunRoutines() const { return true; }

 private:
  friend class CoroutineOwner;
  friend class Routine;
  mutable CoroutineFrames coroutines_;
  Link routines_;
};

// A deleter for a host outside a scene: std::unique_ptr<Hero, EndAndDelete>.
struct EndAndDelete {
  void operator()(TaskHost* host) const noexcept {
    host->endLife();
    delete host;
  }
};
template <class T>
using Owned = std::unique_ptr<T, EndAndDelete>;

}  // namespace engine
