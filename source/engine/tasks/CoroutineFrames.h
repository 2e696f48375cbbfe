#pragma once
#include <coroutine>

#include "engine/core/Link.h"

namespace engine {

// A coroutine that has not ended, in the list of whoever has to end it.
struct CoroutineFrame : Link {
  std::coroutine_handle<> handle;
  void (*end)(CoroutineFrame&) noexcept = nullptr;
};

// Coroutines that are ended together.
class CoroutineFrames {
 public:
  void add(CoroutineFrame& frame) noexcept { frames_.append(frame); }

  // Ends the newest first, so that no coroutine outlives its caller. Clean-up guards run here; coroutines
  // that they call don't start any more.
  void endAll() noexcept;
  bool open() const noexcept { return open_; }
  bool empty() const noexcept { return frames_.empty(); }
  void reopen() noexcept { open_ = true; }

 private:
  Link frames_;
  bool open_ = true;
};

// The coroutines of functions and services, which belong to no scene object.
CoroutineFrames& freeCoroutines();

}  // namespace engine
