#pragma once
#include "engine/core/Link.h"
#include "engine/tasks/Steps.h"

namespace engine {

class TaskHost;

// A running Steps coroutine, which the loop advances once per frame. Components start theirs with
// startRoutine(), which ends them with the component; Routine::start() starts one that belongs to nobody.
class Routine {
 public:
  enum class End : std::uint8_t { Running, Finished, Failed, Stopped };

  // Runs the first part inside the call. All errors are logged.
  static std::shared_ptr<Routine> start(Steps steps);

  Routine(const Routine&) = delete;
  Routine& operator=(const Routine&) = delete;

  End end() const noexcept { return end_; }
  bool ended() const noexcept { return end_ != End::Running; }
  std::exception_ptr error() const noexcept { return error_; }  // Returns null unless the routine has failed.

  // A part that is running now continues up to its next wait; then the clean-up guards run.
  void stop() noexcept;

  // While it is paused, no part runs, but waits for a time go on.
  void pause(bool paused = true) noexcept { paused_ = paused; }
  bool paused() const noexcept { return paused_; }
  // Ends a wait for time: the next part runs at once, or when the pause is over. Any other kind of wait is
  // only checked again.
  void skipWait();
  // Returns null when the routine waits for something other than a Waitable.
  std::shared_ptr<Waitable> waitsFor() const;

 private:
  friend class TaskHost;
  friend class Steps::Promise;
  struct Place : Link {  // A routine's entry in a list of routines.
    explicit Place(Routine& r) noexcept : routine(r) {}
    Routine& routine;
  };
  struct Runner;  // Runs all routines of the game in the loop's order.

  static std::shared_ptr<Routine> start(Steps steps, Link* host);
  explicit Routine(Steps steps) noexcept : steps_(std::move(steps)) {}
  Steps::Promise* innermost() const;
  void step();
  void advance();
  void finish(std::exception_ptr error) noexcept;

  static inline Routine* current_ = nullptr;  // The routine whose code is running now.

  Steps steps_;
  std::exception_ptr error_;
  Place atHost_{*this};
  Place waiting_{*this};  // Linked while the routine waits for the frame's end or for another routine.
  Link waiters_;
  End end_ = End::Running;
  bool paused_ = false;
  bool stepping_ = false;
};

}  // namespace engine
