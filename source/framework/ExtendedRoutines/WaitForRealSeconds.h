#pragma once
#include <limits>

#include "framework/ExtendedRoutines/Routine.h"

namespace Aldoran::ExtendedRoutines {

// Finishes this many seconds after its start, also while the game is paused. In Steps, yield realSeconds()
// instead.
class WaitForRealSeconds final : public Routine {
 public:
  explicit WaitForRealSeconds(float seconds, std::string name = {})
      : Routine(std::move(name)), _seconds(seconds) {}

 private:
  void OnStarted() override { _endTime = Loop::realTime() + _seconds; }
  bool MustFinish() override { return _endTime <= Loop::realTime(); }
  float _seconds;
  double _endTime = std::numeric_limits<double>::max();
};

}  // namespace Aldoran::ExtendedRoutines
