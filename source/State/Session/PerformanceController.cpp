/*
 * Watches the frame rate in two ways between Start and Stop. One routine sends frame and memory
 * statistics to analytics, labelled with the context given to Start. The other monitor compares
 * the frame rate with limits from the game constants and, when it reports a problem, tries to
 * lower the quality settings.
 */
#include "State/Session/PerformanceController.h"

#include "Core/Analytics/GameEvents.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Logging/Loggers.h"
#include "engine/device/Device.h"
#include "engine/reflection/Enumeration.h"
#include "framework/Analytics/IAnalyticsDispatcher.h"
#include "framework/Analytics/PerformanceEvents.h"

namespace Tessarin {

static constexpr float kFPSMonitorDelaySecs = 30;
static constexpr const char* kAutoQualityChangeEventName = "Auto_Quality";

PerformanceController::PerformanceController(
    std::shared_ptr<Aldoran::Analytics::IAnalyticsDispatcher> analyticsDispatcher,
    std::shared_ptr<const GameDefinitions> gameDefinitions)
    : _analyticsDispatcher(std::move(analyticsDispatcher)),
      _gameDefinitions(std::move(gameDefinitions)),
      _performanceMonitor([this] { HandlePerformanceIssueDetected(); }) {}

void PerformanceController::Start(Text context) {
  // Ends the previous run first. Otherwise a restart with a new context would leave the old
  // routine running, and statistics would be sent twice.
  Stop();
  _context = std::move(context);
  // The callback holds a plain pointer to this controller, so the routine must not outlive it.
  // Resetting after the callback makes each report cover only the frames since the one before.
  _fpsMonitorRoutine =
      Aldoran::ExtendedRoutines::SimpleRoutine::StartRoutine(PerformanceUtils::MonitorFPSCoroutine(
          [this](const PerformanceUtils::FPSData& data) { SendPerformanceStatsEvents(data); },
          kFPSMonitorDelaySecs,
          /*resetAfterCallback=*/true));

  // The limits are read at each start, so changed constants take effect with the next one.
  const DataModels::GameConstants& constants = _gameDefinitions->GetGameContent().GetGameConstants();
  _performanceMonitor.Start(
      {.MonitoringTimeSecs = constants.performanceMonitorFPSTimeSecs,
       .MinFPSThreshold = constants.performanceMonitorFPSMinThreshold,
       .MinFPSThresholdHitCounter = constants.performanceMonitorFPSMinThresholdHitCounter});
}

void PerformanceController::Stop() {
  // The exchange leaves the member null, so the same routine isn't cancelled twice.
  SafeCancel(std::exchange(_fpsMonitorRoutine, nullptr));
  _performanceMonitor.Stop();
}

void PerformanceController::SendPerformanceStatsEvents(const PerformanceUtils::FPSData& fpsData) const {
  using namespace Aldoran::Analytics;
  _analyticsDispatcher->LogEvent(MemPerfStatsEvent());
  _analyticsDispatcher->LogEvent(
      FpsPerfStatsEvent({.min_fps = fpsData.GetMinFps(),
                         .max_fps = fpsData.GetMaxFps(),
                         .avg_fps = fpsData.GetAvgFps(),
                         .total_frames = fpsData.GetTotalFrames(),
                         .battery_charge = Device::facts().batteryLevel,
                         .battery_status = reflect::nameOf(Device::facts().batteryStatus),
                         .event_context = _context}));
}

void PerformanceController::HandlePerformanceIssueDetected() const {
  Loggers::QualitySettings->LogWarning("PerformanceController",
                                       "Performance Issue Detected -> Lowering Quality Settings");
  TessarinQualitySettingsManager& quality = TessarinQualitySettingsManager::Instance();
  // The event is sent only when the quality was really lowered. The level is read afterwards, so
  // it is the new one. If no decrease was possible, the log warning is the only trace.
  if (quality.TryForceDecreaseQuality())
    _analyticsDispatcher->LogEvent(SettingsChangeEvent(
        {kAutoQualityChangeEventName, std::to_string(quality.GetCurrentQualityPropertyLevel())}));
}

}  // namespace Tessarin
