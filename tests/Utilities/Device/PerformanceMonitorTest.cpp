/*
 * Tests the frame rate figures, the routine that reports them for each period, and the monitor
 * that counts issues when the rate stays low or memory runs out. Frames are run with chosen
 * lengths, so the rates are exact.
 */
#include "Utilities/Device/PerformanceMonitor.h"

#include "Utilities/Device/MemoryUtils.h"
#include "engine/device/Device.h"
#include "engine/device/MemoryUse.h"
#include "support/FrameworkTest.h"

namespace Tessarin {
namespace {

using PerformanceUtils::FPSData;

class PerformanceMonitorTest : public engine::FrameworkTest {
 protected:
  int issues = 0;
  const std::shared_ptr<PerformanceMonitor> monitor =
      std::make_shared<PerformanceMonitor>([this] { ++issues; });
};

TEST(FPSData, AveragesTheRatesOfSingleFrames) {
  FPSData data;
  EXPECT_EQ(data.GetAvgFps(), 0);
  // The frames make rates of 50 and 25, whose mean is 37.5; two frames in 0.06 seconds would give
  // 33.3. The frame of length 0 is left out, as it has no rate.
  for (const float seconds : {0.02f, 0.04f, 0.f}) data.ApplyNewFrame(seconds);
  EXPECT_EQ(data.GetTotalFrames(), 2);
  EXPECT_FLOAT_EQ(data.GetAvgFps(), 37.5f);
  EXPECT_FLOAT_EQ(data.GetMinFps(), 25);
  EXPECT_FLOAT_EQ(data.GetMaxFps(), 50);
}

TEST_F(PerformanceMonitorTest, ALongFrameMakesOneReport) {
  std::vector<int> reports;
  const auto routine =
      Aldoran::ExtendedRoutines::SimpleRoutine::StartRoutine(PerformanceUtils::MonitorFPSCoroutine(
          [&](const FPSData& data) { reports.push_back(data.GetTotalFrames()); }, 1, true));
  // Five periods of one second fit into this frame, but it makes a single report with one frame in
  // it.
  frames(1, 5);
  // These make 0.75 seconds, so the report comes with the fourth frame.
  frames(3, 0.25);
  EXPECT_EQ(reports, std::vector{1});
  frames(1, 0.25);
  EXPECT_EQ(reports, (std::vector{1, 4}));
  routine->Cancel();
}

TEST_F(PerformanceMonitorTest, TellsOfTheLastOfSomeSlowPeriods) {
  monitor->Start({.MonitoringTimeSecs = 1, .MinFPSThreshold = 4, .MinFPSThresholdHitCounter = 3});
  const auto second = [](int rate) { frames(rate, 1.0 / rate); };
  // The rates 2 and 4 count as slow, as 4 is just at the threshold. The 8 between them doesn't
  // clear the count, so one more slow second makes three.
  for (const int rate : {2, 8, 4}) second(rate);
  EXPECT_EQ(issues, 0);
  second(2);
  EXPECT_EQ(issues, 1);
  // The count began again after the report, so two slow seconds aren't enough.
  for (const int rate : {2, 2}) second(rate);
  EXPECT_EQ(issues, 1);
  monitor->Dispose();
  for (const int rate : {2, 2, 2}) second(rate);
  EXPECT_EQ(issues, 1);
}

TEST_F(PerformanceMonitorTest, TellsOfLowMemoryOnceAFrame) {
  monitor->Start({.MonitoringTimeSecs = 10});
  // Two notices within one frame make one issue, while one in a later frame counts again.
  for (int i = 0; i < 2; ++i) Device::notify(DeviceNotice::LowMemory);
  frames();
  EXPECT_EQ(issues, 1);
  Device::notify(DeviceNotice::LowMemory);
  frames();
  EXPECT_EQ(issues, 2);
  monitor->Stop();
  Device::notify(DeviceNotice::LowMemory);
  frames();
  EXPECT_EQ(issues, 2);
}

TEST_F(PerformanceMonitorTest, UnloadingEnds) {
  const Task<> unloading = MemoryUtils::UnloadUnusedAssetsFullyAsync();
  // Four frames must be enough, as the result is taken right after them.
  frames(4);
  unloading.result();
}

}  // namespace
}  // namespace Tessarin
