#pragma once
#include "Utilities/Device/PerformanceMonitor.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Tessarin {

class GameDefinitions;

// Watches how well the device keeps up on the world map and in missions: tells analytics twice a minute, and lowers the
// graphics quality when the frames come too slowly or memory runs low.
class PerformanceController final : public Service {
 public:
  PerformanceController(std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher,
                        std::shared_ptr<const GameDefinitions> gameDefinitions);
  ~PerformanceController() override { Stop(); }

  void Start(Text context);  // "Menu" or "Mission". Begins anew when it runs already.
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
