#include "engine/device/SleepWatch.h"

#include "engine/device/Device.h"

namespace engine {

void SleepWatch::follow(double secondsAwake) {
  constexpr double margin = 1;  // The two clocks are not read at the same moment.
  const Duration now = Clock::sinceBoot();
  const double seconds = (now - std::exchange(last_, now)).totalSeconds();
  if (seconds <= secondsAwake + margin) return;
  Device::notify(DeviceNotice::Paused);
  Device::notify(DeviceNotice::Resumed);
}

}  // namespace engine
