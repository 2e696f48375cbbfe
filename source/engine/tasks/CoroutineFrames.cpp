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

CoroutineFrames& freeCoroutines() {
  static CoroutineFrames& frames = *new CoroutineFrames;  // never destroyed: no clean-up after main()
  return frames;
}

}  // namespace engine
