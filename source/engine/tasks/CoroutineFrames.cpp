#include "engine/tasks/CoroutineFrames.h"

namespace engine {

void CoroutineFrames::endAll() noexcept {
  open_ = false;
  while (!frames_.empty()) {
    auto& frame = static_cast<CoroutineFrame&>(frames_.last());
    frame.unlink();
    frame.end(frame);
  }
}

CoroutineFrames& freeCoroutines() noexcept {
  static CoroutineFrames& frames =
      *new CoroutineFrames;  // no clean-up code runs while the program's statics go
  return frames;
}

}  // namespace engine
