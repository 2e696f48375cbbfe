#pragma once
#include "Utilities/Device/PerformanceUtils.h"
#include "framework/ExtendedRoutines/SimpleRoutine.h"

namespace Tessarin {

// Raises an event when the device is too slow or has too little memory: when memory runs low, or too many
// periods had a low frame rate. These periods need not follow each other.
class PerformanceMonitor final : public Service, public IDisposable {
 public:
  struct FPSPerformanceSpecs {
    float MonitoringTimeSecs = 0;  // The length of a period.
    float MinFPSThreshold = 0;     // A period counts as low when its average is at most this.
    int MinFPSThresholdHitCounter = 0;
  };

  explicit PerformanceMonitor(std::function<void()> onPerformanceIssuesDetected)
      : _onPerformanceIssuesDetected(std::move(onPerformanceIssuesDetected)) {}
  ~PerformanceMonitor() override { Stop(); }

  void Start(const FPSPerformanceSpecs& fpsSpecs);  // Starts again when it is running already.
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
