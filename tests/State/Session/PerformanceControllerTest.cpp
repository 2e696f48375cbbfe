/*
 * Feeds a controller with counted frames and checks its two effects: performance events for
 * analytics while it is started, and a lower graphics quality after slow periods. Frames times
 * their length give the time that has passed, so the counts decide which period a check falls
 * into.
 */
#include "State/Session/PerformanceController.h"

#include "support/AnalyticsRecorder.h"
#include "support/DressingTest.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

class PerformanceControllerTest : public DressingTest {
 protected:
  // Sets periods of 10 seconds, a limit of 24 frames a second and three slow periods before the
  // quality drops. The members exist before this body runs, so the controller is built first and
  // must read these values later.
  PerformanceControllerTest() {
    definitions->DefineContent(R"("GameConstants": {"Default": {"performanceMonitorFPSTimeSecs": 10,
        "performanceMonitorFPSMinThreshold": 24, "performanceMonitorFPSMinThresholdHitCounter": 3}})");
  }
  static int quality() { return TessarinQualitySettingsManager::Instance().GetCurrentQualityPropertyLevel(); }

  const std::shared_ptr<SmallContent> definitions = std::make_shared<SmallContent>();
  const std::shared_ptr<AnalyticsRecorder> analytics = std::make_shared<AnalyticsRecorder>();
  // Declared last because it is built from the two members above.
  const std::shared_ptr<PerformanceController> controller =
      std::make_shared<PerformanceController>(analytics, definitions);
};

TEST_F(PerformanceControllerTest, TellsAnalyticsTwiceAMinuteWhileItRuns) {
  Device::facts().batteryLevel = 0.5f;
  Device::facts().batteryStatus = BatteryStatus::NotCharging;
  frames(2'000, 0.025);
  controller->Start("Menu");
  // 2'600 frames of 0.025 seconds are 65 seconds: two reports of two events each, which makes 4.
  // The 50 seconds before the start and after the stop add none.
  frames(2'600, 0.025);
  controller->Stop();
  frames(2'000, 0.025);
  ASSERT_EQ(analytics->events.size(), 4);
  EXPECT_TRUE(analytics->events[2].starts_with("aldoran_mem_perf_stats"));
  const Map<Json>& told = analytics->lastData["aldoran_fps_perf_stats"].object();
  EXPECT_EQ(told.at("event_context"), Json("Menu"));
  EXPECT_EQ(told.at("battery_status"), Json("NotCharging"));
  EXPECT_NEAR(told.at("avg_fps").number(), 40, 0.1);
}

TEST_F(PerformanceControllerTest, LowersTheQualityWhenTheThirdPeriodIsSlow) {
  controller->Start("Mission");
  // 500 frames end inside the third period, and 110 more complete it.
  frames(500);
  EXPECT_EQ(quality(), High);
  frames(110);
  EXPECT_EQ(quality(), Medium);
  EXPECT_EQ(analytics->lastData["settings_change"],
            Json::parse(R"({"setting_name": "Auto_Quality", "new_value": "1"})"));
  controller->Start("Mission");
  frames(500);
  EXPECT_EQ(quality(), Medium) << "each start counts anew";
  frames(110);
  EXPECT_EQ(quality(), Low);
  analytics->events.clear();
  // At the lowest level further slow frames must not report another change.
  frames(610);
  EXPECT_FALSE(std::ranges::any_of(analytics->events,
                                   [](const std::string& each) { return each.starts_with("settings"); }));
}

}  // namespace
}  // namespace Tessarin
