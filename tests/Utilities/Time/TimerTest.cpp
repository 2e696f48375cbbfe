/*
 * Runs countdowns against a backend time that the tests move by hand. Two clocks matter: the
 * backend's decides how much is left, and the game's drives the frames in which a timer looks at
 * it. Most steps advance both through Pass, but a step that moves only one imitates a pause or a
 * stay in the background. The last tests cover plain date helpers.
 */
#include "Utilities/Time/Timer.h"

#include "Utilities/Time/DateUtils.h"
#include "Utilities/Time/TimeController.h"
#include "Utilities/Time/UITimer.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/assets/AssetReader.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Layout.h"
#include "engine/device/Device.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Instantiate.h"
#include "engine/text/Format.h"
#include "framework/Vantor/API/Utils.h"
#include "framework/Vantor/VantorTest.h"
#include "support/ManualClock.h"

namespace Tessarin {
namespace {

using Aldoran::Vantor::Time::VantorTime;

// At 1000 seconds of the backend's time.
class TimerTest : public Aldoran::Vantor::VantorTest {
 protected:
  TimerTest() {
    const auto core = Resolver::GetInstance<Aldoran::Vantor::Core::VantorCore>();
    // Comes before the request, whose date header tells the time object that it is 1000 seconds.
    time->Initialize(core, clock);
    Answer("/utils/time/utc/now",
           {.headers = {{"date", format(invariantCulture, "{0:r}", DateTime::fromUnixSeconds(1000))}}});
    resultOf(core->CreateRequest<Aldoran::Vantor::API::Utils::Now>()->Send());
  }
  // The backend's time and the game's go on together, unless the game is paused.
  void Pass(double seconds) {
    // The clock moves first, so the frames already see the new time. Four frames make a second, so
    // seconds should be a multiple of 0.25 or the rest is cut off.
    clock->seconds += seconds;
    frames(static_cast<int>(seconds * 4), 0.25);
  }

  const std::shared_ptr<engine::ManualClock> clock = std::make_shared<engine::ManualClock>();
  const std::shared_ptr<VantorTime> time = std::make_shared<VantorTime>();
  SceneObject& object = SceneObject::create("timer");
};

TEST_F(TimerTest, EndsOnceAtItsDeadline) {
  auto& timer = object.add<Timer>();
  object.setActive(false);
  int ends = 0;
  timer.OnTimerExpired.add(&timer, [&] { ++ends; });
  // Updating needs a deadline, so it throws before Initialize.
  EXPECT_THROW(timer.ForceUpdateTimer(), StateError);

  timer.Initialize(1003, time.get());
  EXPECT_TRUE(object.active());
  EXPECT_EQ(timer.GetTimeRemaining(), 3);
  Pass(2);
  EXPECT_EQ(timer.GetTimeRemaining(), 1);

  TimeController::Instance().PauseGame();
  // The backend's time goes to 1007, past the deadline of 1003, but the end is held back until the
  // game goes on.
  Pass(5);
  EXPECT_EQ(ends, 0);
  TimeController::Instance().ResumeGame();
  Pass(1);
  EXPECT_EQ(ends, 1);
  // Four seconds late by now or more, yet the time left does not go below 0.
  EXPECT_EQ(timer.GetTimeRemaining(), 0);
  EXPECT_FALSE(object.active() || timer.IsInitialized() || timer.IsTimerRunning());

  timer.Initialize(2000, time.get());
  // Clearing hides the object as well but does not report an end.
  timer.ClearTimer();
  Pass(1);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(object.active());
}

TEST_F(TimerTest, ShowsWhatIsLeftAndThenItsEndText) {
  write("templates/Offer.json", R"({"name": "Offer", "components": [{"type": "Label"},
      {"type": "UITimer", "_timerText": "#Offer:Label", "_timerEndLocKey": "offer_over"}]})");
  const auto localization = Resolver::GetInstance<Aldoran::Localization::ILocalizationProvider>();
  int readings = 0;
  // Asks to be called again after 2 seconds, so the count of readings shows whether the timer
  // respects that.
  const auto formatter = [&](Duration left, const auto&, const auto&) {
    ++readings;
    return LocalizationUtils::RemainingTime{formatValue(left, "ss"), Duration::fromSeconds(2)};
  };
  const AssetUse file = AssetReader().read("templates/Offer.json");
  SceneObject& offer = instantiate(*file.get<SceneObject>());
  int layouts = 0;
  // Counts rebuilds of the offer itself and leaves out those of other objects.
  Layout::onRebuild.add(&offer, [&](SceneObject& rebuilt) { layouts += &rebuilt == &offer; });
  auto& timer = *offer.find<UITimer>();
  const auto& label = *offer.find<Label>();

  timer.Initialize(1004, localization.get(), time.get(), formatter);
  frames(1, 0.25);
  EXPECT_EQ(label.text(), "04");
  Pass(1.5);
  // Only 1.75 seconds of game time have passed since the start, less than the 2 asked for.
  EXPECT_EQ(readings, 1);
  Pass(0.5);
  EXPECT_EQ(label.text(), "02");
  Pass(2);
  EXPECT_EQ(label.text(), "offer_over");
  // The end text does not come from the formatter, so the count stays at 2.
  EXPECT_EQ(readings, 2);
  // One for each text shown: "04", "02" and the end text.
  EXPECT_EQ(layouts, 3);
  EXPECT_FALSE(offer.active());

  // While the game was in the background only the backend's time has gone on.
  timer.Initialize(9004, localization.get(), time.get(), formatter);
  frames(1, 0.25);
  // From 1004 to 9004 are 8000 seconds, or 2:13:20, of which "ss" shows 20.
  EXPECT_EQ(label.text(), "20");
  clock->seconds += 5030;
  // The notice makes the timer read again before its 2 seconds are over. 8000 - 5030 = 2970
  // seconds are 49:30.
  Device::notify(DeviceNotice::Resumed);
  frames(1, 0.25);
  EXPECT_EQ(label.text(), "30");

  // A timer on a hidden screen is right at once when that shows again.
  offer.setActive(false);
  Pass(7);
  offer.setActive(true);
  frames(1, 0.25);
  // Seven seconds later 2963 are left, or 49:23.
  EXPECT_EQ(label.text(), "23");
}

TEST(VantorTimeExtensions, SecondsOfADateDontLookAtItsKind) {
  const DateTime date = DateTime::utc(1970, 1, 2);
  EXPECT_EQ(VantorTimeExtensions::TotalSeconds(date), 86400);
  // A conversion from local time would shift the result by the zone of the machine.
  EXPECT_EQ(VantorTimeExtensions::TotalSeconds(date.withKind(DateKind::Local)), 86400);
}

TEST(DateUtils, WhatIsOverIsNoTimeAway) {
  EXPECT_EQ(DateUtils::SecondsUntil(5), 0);
  // Leaves 10 seconds of slack, as this reads the real clock.
  EXPECT_GT(DateUtils::SecondsUntil(DateUtils::NowInSeconds() + 100), 90);
}

}  // namespace
}  // namespace Tessarin
