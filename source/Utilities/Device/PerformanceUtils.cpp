/*
 * Collects frame times and reports their statistics at intervals from an endless coroutine.
 */
#include "Utilities/Device/PerformanceUtils.h"

namespace Tessarin::PerformanceUtils {

void FPSData::ApplyNewFrame(float seconds) {
  // A frame without length would give an infinite rate and spoil the sum.
  if (seconds <= std::numeric_limits<float>::denorm_min()) return;
  ++_totalFrames;
  // Frames of 0.01 and 0.1 seconds add 100 and 10, an average of 55.
  _cumulativeAvg += 1 / seconds;
  _minFrameTime = std::min(_minFrameTime, seconds);
  _maxFrameTime = std::max(_maxFrameTime, seconds);
}

Steps MonitorFPSCoroutine(std::function<void(const FPSData&)> callback, float callbackDelaySecs,
                          bool resetAfterCallback) {
  FPSData data;
  float timer = 0;
  while (true) {
    co_yield frame;
    data.ApplyNewFrame(Loop::unscaledDelta());
    // A long frame makes one report, not several.
    timer += std::min(Loop::unscaledDelta(), callbackDelaySecs);
    if (timer < callbackDelaySecs) continue;
    callback(data);
    // The rest is kept: with an interval of 1 second, 1.03 leaves 0.03 for the next one.
    timer -= callbackDelaySecs;
    if (resetAfterCallback) data.Reset();
  }
}

}  // namespace Tessarin::PerformanceUtils
