/*
 * Watches the frame rate with a routine and low memory with a device event, and reports both
 * through one callback. Start and Stop attach and detach the two sources together.
 */
#include "Utilities/Device/PerformanceMonitor.h"

#include "engine/device/Device.h"

namespace Tessarin {

using Aldoran::ExtendedRoutines::SimpleRoutine;

void PerformanceMonitor::Start(const FPSPerformanceSpecs& fpsSpecs) {
  // Without this, a second Start would leave the old routine running beside the new one.
  Stop();
  _fpsSpecs = fpsSpecs;
  _fpsThresholdHitCounter = 0;
  _fpsMonitorRoutine = SimpleRoutine::StartRoutine(PerformanceUtils::MonitorFPSCoroutine(
      [this](const PerformanceUtils::FPSData& data) { HandlePeriod(data); }, fpsSpecs.MonitoringTimeSecs,
      true));
  Device::onLowMemory.add(this, &PerformanceMonitor::HandleLowMemory);
}

void PerformanceMonitor::Stop() {
  // Stop also runs when nothing was started, from Start or the destructor. The routine's callback
  // holds this object, so it must be cancelled before the object goes.
  SafeCancel(std::exchange(_fpsMonitorRoutine, nullptr));
  Device::onLowMemory.remove(this, &PerformanceMonitor::HandleLowMemory);
}

void PerformanceMonitor::HandlePeriod(const PerformanceUtils::FPSData& data) {
  if (data.GetAvgFps() > _fpsSpecs.MinFPSThreshold) return;
  // With a limit of 3, the third low period reports, and three more are needed for the next
  // report. Good periods don't lower the count.
  if (++_fpsThresholdHitCounter < _fpsSpecs.MinFPSThresholdHitCounter) return;
  _fpsThresholdHitCounter = 0;
  HandlePerformanceIssueDetected();
}

void PerformanceMonitor::HandleLowMemory() {
  // Several warnings in the same frame make one report.
  if (std::exchange(_lastFrameToHandleLowMemory, Loop::frameNumber()) != Loop::frameNumber())
    HandlePerformanceIssueDetected();
}

void PerformanceMonitor::HandlePerformanceIssueDetected() const {
  if (_onPerformanceIssuesDetected) _onPerformanceIssuesDetected();
}

}  // namespace Tessarin
