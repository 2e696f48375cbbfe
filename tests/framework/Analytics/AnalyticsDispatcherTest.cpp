/*
 * Checks that the analytics dispatcher passes events on to its registered solutions, finds a
 * solution by its class, and picks up solutions from a container. Diary stands in for a solution
 * and keeps the logger and the events it is given; its two subclasses provide a second class and
 * one that fails. The last test checks how a device event fills its data.
 */
#include "framework/Analytics/AnalyticsDispatcher.h"

#include "framework/Analytics/Logger.h"
#include "framework/Analytics/PerformanceEvents.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Analytics/AnalyticsSolution.h"
#include "support/FrameworkTest.h"

namespace Aldoran::Analytics {
namespace {

class Diary : public Service, public IAnalyticsSolution {
 public:
  const std::shared_ptr<IAldoranLogger>& GetLogger() const override { return logger; }
  void SetLogger(std::shared_ptr<IAldoranLogger> given) override { logger = std::move(given); }
  // Keeps the address alone, so the entries may be compared only while the event lives.
  void LogEvent(const IAnalyticEvent& event) override { events.push_back(&event); }

  std::shared_ptr<IAldoranLogger> logger;
  std::vector<const IAnalyticEvent*> events;
};
class OtherDiary : public Diary {};
class BrokenDiary : public Diary {
  void LogEvent(const IAnalyticEvent&) override { throw StateError("no ink"); }
};

using AnalyticsDispatcherTest = engine::FrameworkTest;

TEST_F(AnalyticsDispatcherTest, TellsOneSolutionOfEachClass) {
  const auto first = std::make_shared<OtherDiary>(), second = std::make_shared<OtherDiary>();
  AnalyticsDispatcher dispatcher;
  // Registered first, so that its exception would keep the event from the next solution if the
  // dispatcher let it through.
  dispatcher.RegisterSolution(std::make_shared<BrokenDiary>());
  dispatcher.RegisterSolution(first);
  dispatcher.RegisterSolution(second);
  EXPECT_EQ(dispatcher.GetSolution<OtherDiary>(), first);
  // The search goes by the exact class: an OtherDiary is not found as a Diary, though it derives
  // from it. The second OtherDiary is ignored, as its class is taken.
  EXPECT_EQ(dispatcher.GetSolution<Diary>(), nullptr);

  const LoadingPerfStatsEvent event({"Login", 1.5f});
  dispatcher.LogEvent(event);
  EXPECT_EQ(first->events, std::vector<const IAnalyticEvent*>{&event});
  EXPECT_TRUE(second->events.empty());
}

TEST_F(AnalyticsDispatcherTest, OfAContainerItKnowsTheContainersSolutions) {
  const auto container = Resolver::CreateContainer("Session");
  const auto diary = std::make_shared<Diary>();
  // Must be registered before the dispatcher is asked for. The diary then also receives the shared
  // logger without a call from the test.
  container->RegisterInstance<IAnalyticsSolution>(diary);
  EXPECT_EQ(container->GetInstance<IAnalyticsDispatcher>()->GetSolution<Diary>(), diary);
  EXPECT_EQ(diary->logger, Logger::Instance);

  const auto other = Resolver::CreateContainer("Other")->GetInstance<AnalyticsDispatcher>();
  // A container without a registered solution of its own still has this one.
  EXPECT_TRUE(other->GetSolution<Vantor::Analytics::AnalyticsSolution>());
}

TEST_F(AnalyticsDispatcherTest, EventsDescribeTheDevice) {
  // The facts have to be set before the event is made, since its constructor reads them. A version
  // passed to the constructor takes precedence over the device's.
  Device::facts().version = "1.4.2";
  Device::facts().type = DeviceType::Handheld;
  Device::facts().platform = RuntimePlatform::Android;
  const ClientDeviceEvent event;
  EXPECT_EQ(event.Data.client_version, "1.4.2");
  EXPECT_EQ(event.Data.device_type, "Handheld");
  EXPECT_EQ(event.Data.platform, "Android");
  EXPECT_EQ(ClientDeviceEvent("7").Data.client_version, "7");
}

}  // namespace
}  // namespace Aldoran::Analytics
