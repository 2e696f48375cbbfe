#pragma once
#include "Utilities/Device/PerformanceUtils.h"
#include "framework/ExtendedRoutines/SimpleRoutine.h"

namespace Tessarin {

// Tells when the device can't keep up: memory runs low, or too many periods had a low frame rate. They need not
// follow each other.
class PerformanceMonitor final : public Service, public IDisposable {
 public:
  struct FPSPerformanceSpecs {
    float MonitoringTimeSecs = 0;  // a period
    float MinFPSThreshold = 0;     // the average of a period; this much is still too low
    int MinFPSThresholdHitCounter = 0;
  };

  explicit PerformanceMonitor(std::function<void()> onPerformanceIssuesDetected)
      : _onPerformanceIssuesDetected(std::move(onPerformanceIssuesDetected)) {}
  ~PerformanceMonitor() override { Stop(); }

  void Start(const FPSPerformanceSpecs& fpsSpecs);  // begins anew when it runs already
  void Stop();
  void Dispose() override { Stop(); }

 private:
  void HandlePeriod(const PerformanceUtils::FPSData& data);
  void HandleLowMemory();
  void HandlePerformanceIssueDetected() const;

  std::function<void()> _onPerformanceIssuesDetected;
  FPSPerformanceSpecs _fpsSpecs;
  int _lastFrameToHandleLowMemory = -1;
  int _fpsThresholdHitCounter = 0;
  std::shared_ptr<Aldoran::ExtendedRoutines::Routine> _fpsMonitorRoutine;
};

}  // namespace Tessarin
