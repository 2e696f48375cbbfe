#pragma once
#include "engine/tasks/Steps.h"

namespace Tessarin::PerformanceUtils {

// How fast the frames of some time came. A rate is that of a single frame; the average is the mean of those, not
// frames by seconds, so that few long frames weigh little.
class FPSData {
 public:
  void ApplyNewFrame(float seconds);
  void Reset() { *this = {}; }

  int GetTotalFrames() const { return _totalFrames; }
  float GetMinFps() const { return 1 / _maxFrameTime; }
  float GetMaxFps() const { return 1 / _minFrameTime; }
  float GetAvgFps() const { return _totalFrames ? _cumulativeAvg / static_cast<float>(_totalFrames) : 0; }

 private:
  int _totalFrames = 0;
  float _minFrameTime = std::numeric_limits<float>::max();
  float _maxFrameTime = std::numeric_limits<float>::lowest();
  float _cumulativeAvg = 0;
};

// Measures frames until it is cancelled, and reports them once in so many seconds of real time.
Steps MonitorFPSCoroutine(std::function<void(const FPSData&)> callback, float callbackDelaySecs,
                          bool resetAfterCallback);

}  // namespace Tessarin::PerformanceUtils
