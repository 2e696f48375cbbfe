#pragma once
#include <coroutine>

#include "engine/core/Link.h"

namespace engine {

// The frame of a coroutine that has not ended, as whoever has to end it sees it.
struct CoroutineFrame : Link {
  std::coroutine_handle<> handle;
  void (*end)(CoroutineFrame&) noexcept = nullptr;
};

// Coroutines that end together.
class CoroutineFrames {
 public:
  void add(CoroutineFrame& frame) noexcept { frames_.append(frame); }

  // Newest first, so that nobody outlives what it was called by. Clean-up guards run here; a coroutine that
  // they call does not start any more.
  void endAll() noexcept;
  bool open() const noexcept { return open_; }
  bool empty() const noexcept { return frames_.empty(); }
  void reopen() noexcept { open_ = true; }

 private:
  Link frames_;
  bool open_ = true;
};

// Those that belong to no scene object: functions' and services' coroutines.
CoroutineFrames& freeCoroutines();

}  // namespace engine
