#pragma once
#include "Utilities/Device/PerformanceMonitor.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Tessarin {

class GameDefinitions;

// Measures the performance of the device on the world map and in missions. It reports it to analytics twice a
// minute, and lowers the graphics quality when the frame rate or the free memory is too low.
class PerformanceController final : public Service {
 public:
  PerformanceController(std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher,
                        std::shared_ptr<const GameDefinitions> gameDefinitions);
  ~PerformanceController() override { Stop(); }

  void Start(Text context);  // Either "Menu" or "Mission". Starts again when it is running already.
  void Stop();

 private:
  void SendPerformanceStatsEvents(const PerformanceUtils::FPSData& fpsData) const;
  void HandlePerformanceIssueDetected() const;

  std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> _analyticsDispatcher;
  std::shared_ptr<const GameDefinitions> _gameDefinitions;
  PerformanceMonitor _performanceMonitor;
  std::shared_ptr<Aldoran::ExtendedRoutines::Routine> _fpsMonitorRoutine;
  Text _context;
};

}  // namespace Tessarin
