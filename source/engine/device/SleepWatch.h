#pragma once
#include "engine/device/Clock.h"

namespace engine {

// Notices that the computer has slept. A phone tells the game of the pause before it sleeps, and of its end when it is
// awake again. A computer tells nothing, so the game hears of both afterwards.
class SleepWatch {
 public:
  // Call it before each frame, with the seconds since the last call. They come from a clock that stands still while the
  // computer sleeps.
  void follow(double secondsAwake);

 private:
  Duration last_ = Clock::sinceBoot();
};

}  // namespace engine
