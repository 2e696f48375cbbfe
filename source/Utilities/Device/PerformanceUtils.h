#pragma once
#include "engine/tasks/Steps.h"

namespace Tessarin::PerformanceUtils {

// Statistics of the frame rate over some time. Each frame has a rate of its own. The average is the mean of
// these rates, not the number of frames divided by the time, so a few long frames have little weight.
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

// Measures frames until it is cancelled, and calls the function once in each interval of real time.
Steps MonitorFPSCoroutine(std::function<void(const FPSData&)> callback, float callbackDelaySecs,
                          bool resetAfterCallback);

}  // namespace Tessarin::PerformanceUtils
