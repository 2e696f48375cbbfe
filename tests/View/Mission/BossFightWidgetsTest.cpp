/*
 * Feeds the widgets of a boss fight with events, totals, times and results, and reads back the
 * texts, active parts and states they show. Widgets are built either from a small scene written
 * inline or from a prefab file, where a name such as #Total points to the child /Total. Most of
 * them need Initialize() before they are used, for their localization and, where they count time,
 * the backend clock. Between a call and its check, frames() or Pass() lets the widget move on; a
 * check without either sees only what the call did at once.
 */
#include "Data/Missions/BossFightPoints.h"
#include "Data/Models/MissionStats.h"
#include "Utilities/Time/TimeController.h"
#include "View/Mission/BossFightEndMissionWidget.h"
#include "View/Mission/BossFightHUDWidget.h"
#include "View/Mission/BossFightPointsWidget.h"
#include "View/Mission/BossFightTimerWidget.h"
#include "View/Mission/BossFightTimerWidgetsContainer.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Rectangle.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

using enum BossFightEvent::Type;
using BossFightWidgetsTest = WidgetTest;

TEST_F(BossFightWidgetsTest, EachLoopHasItsMarkAndFurtherLoopsHaveNone) {
  auto& hud = Show<BossFightHUDWidget>(R"({
    "BossFightHUDWidget": {"_indicators": ["#First", "#Second"]},
    "/First": {"use": "ui/mission/widgets/BossLoop"}, "/Second": {"use": "ui/mission/widgets/BossLoop"}})");
  // Joins the state names in the order in which the search finds the marks. Each name is followed
  // by a space, hence the space at the end of each expected text.
  const auto marks = [&] {
    std::string story;
    for (const auto* mark : hud.object().findAllBelow<BossFightLoopIndicatorWidget>())
      story += std::string(reflect::nameOf(mark->GetState())) + ' ';
    return story;
  };
  // The HUD is switched off before the first event, so the marks have to follow the events even
  // while it is inactive.
  hud.object().setActive(false);
  // One HUD takes the nine events in turn, so each row builds on those before it. A pause leaves
  // the mark Active. The third LoopStarted finds both marks Completed and has to leave them alone,
  // as there is no third mark to activate.
  for (const auto& [type, expected] : {std::pair{FightReady, "Inactive Inactive "},
                                       {LoopStarted, "Active Inactive "},
                                       {LoopPaused, "Active Inactive "},
                                       {LoopResumed, "Active Inactive "},
                                       {LoopCompleted, "Completed Inactive "},
                                       {LoopStarted, "Completed Active "},
                                       {LoopCompleted, "Completed Completed "},
                                       {LoopStarted, "Completed Completed "},
                                       {LoopCompleted, "Completed Completed "}}) {
    hud.AddBossFightEvent({.EventType = type});
    frames();
    EXPECT_EQ(marks(), expected);
  }
}

TEST_F(BossFightWidgetsTest, PointsCountUpToEachNewTotal) {
  auto& points = Show<BossFightPointsWidget>(R"({
    "BossFightPointsWidget": {"_totalPointsText": "#Total", "_abreviatedPointsText": "#Unit", "_damagePointsMultiplierText": "#Multiplier"},
    "/Total": {"Label": {}}, "/Unit": {"Label": {}}, "/Multiplier": {"Label": {}}})");
  points.Initialize(localization.get());
  EXPECT_EQ(TextOf(points, "Total"), "0");
  // The new total is not shown at once but counted up to: a tenth of a second later the value lies
  // strictly between 0 and 100.
  points.AddBossFightEvent({.DamagePointsMultiplier = 1.5f, .TotalPoints = 100});
  EXPECT_EQ(TextOf(points, "Multiplier"), "×2") << "halves go to the even neighbour";
  Pass(0.1);
  const float onTheWay = points.GetCurrentTotalPoints();
  EXPECT_GT(onTheWay, 0);
  EXPECT_LT(onTheWay, 100);
  // This total arrives while the count to 100 is still under way. The count has to go on from
  // where it stands, so the value read right after the call is still below 100. After 0.35
  // seconds, a little more than the 0.3 asked for, it must be exactly 150 with no remainder from
  // the steps.
  points.SetTotalPoints(150, 0.3f);
  EXPECT_LT(points.GetCurrentTotalPoints(), 100);
  Pass(0.35);
  EXPECT_EQ(points.GetCurrentTotalPoints(), 150);
  // A duration of 0 sets the text within the call, so no frame is needed before the check. The
  // values 2.5 and 3.5 lie halfway between two numbers and go to the even ones, 2 and 4.
  for (const auto& [value, shown] : {std::pair{2.5f, "2"}, {3.5f, "4"}, {12'000.f, "12,000"}}) {
    points.SetTotalPoints(value, 0);
    EXPECT_EQ(TextOf(points, "Total"), shown);
  }
}

// The backend's time stands still here, so each Begin() sets how much is left.
class BossFightTimerWidgetTest : public WidgetTest {
 protected:
  // The members below are initialised before this body runs, so the widget is already shown when
  // it gets its localization and clock.
  BossFightTimerWidgetTest() {
    widget.Initialize(localization.get(), Resolver::GetInstance<Timer::VantorTime>().get());
  }

  BossFightTimerWidget& widget = Show<BossFightTimerWidget>("ui/mission/widgets/BossTimer");
  // It is looked up inside the widget and so has to be declared after it, because members are
  // initialised in the order of their declaration.
  Timer& timer = *widget.object().find<Timer>();
};

TEST_F(BossFightTimerWidgetTest, WarnsAsTheTimeRunsOut) {
  EXPECT_FALSE(widget.object().active());
  // Begin() takes the seconds left and the bonus for each of them: 75 seconds at 2 points show
  // 01:15 and 150, 25 seconds show 50 and 5 seconds show 10.
  for (const auto& [left, background, time, bonus] : {std::tuple{75.f, "Calm", "01:15", "150"},
                                                      {25.f, "Soon", "00:25", "50"},
                                                      {5.f, "Now", "00:05", "10"}}) {
    widget.Begin(left, 2);
    frames();
    for (const char* each : {"Calm", "Soon", "Now"})
      EXPECT_EQ(Part(widget, each).active(), std::string_view(each) == background) << each << " at " << left;
    const bool isWarning = std::string_view(background) != "Calm";
    EXPECT_EQ(Part(widget, "Warning").active(), isWarning);
    // The prefab has one time text for the calm state and another for the warning, so the one that
    // belongs to the present state is read.
    EXPECT_EQ(TextOf(*Part(widget, isWarning ? "Warning" : "Standard").findBelow<Rectangle>(), "Time"), time);
    EXPECT_EQ(TextOf(*Part(widget, "Bonus").find<Rectangle>(), "Text"), bonus);
  }
}

TEST_F(BossFightTimerWidgetTest, StandsStillWithTheGameButDoesNotWakeAPausedLoop) {
  TimeController& clock = TimeController::Instance();
  widget.Begin(60, 1);
  // A paused game stops the timer but keeps the round: the widget stays initialized and merely
  // turns fainter until the game goes on.
  clock.PauseGame();
  EXPECT_FALSE(timer.IsTimerRunning());
  EXPECT_TRUE(widget.IsInitialized());
  EXPECT_LT(widget.object().find<CanvasGroup>()->alpha, 1);
  clock.ResumeGame();
  EXPECT_TRUE(timer.IsTimerRunning());
  EXPECT_EQ(widget.object().find<CanvasGroup>()->alpha, 1);

  // Now the loop itself is paused before the game is. The end of the game's pause must not undo
  // the loop's pause, which lasts until Resume() is called on the widget.
  widget.Pause();
  clock.PauseGame();
  clock.ResumeGame();
  EXPECT_FALSE(timer.IsTimerRunning());
  widget.Resume();
  EXPECT_EQ(widget.GetTimeRemaining(), 60);
}

TEST_F(BossFightTimerWidgetTest, TellsOnlyOfATimeThatHasRunOut) {
  int ends = 0;
  widget.OnTimerExpired.add(&widget, [&] { ++ends; });
  widget.Begin(60, 1);
  // Ending a round early hides the widget and sets its remaining time to 0, but must not count as
  // an expiry, so the listener stays silent.
  widget.End();
  EXPECT_FALSE(widget.object().active() || widget.IsInitialized());
  EXPECT_EQ(widget.GetTimeRemaining(), 0) << "the next round may have no time limit";
  EXPECT_EQ(ends, 0);
  // With 0 seconds the time is over from the start. The widget reports it once within two frames
  // and hides without a call to End().
  widget.Begin(0, 1);
  frames(2);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(widget.object().active());
}

TEST_F(BossFightWidgetsTest, AContainerHasOneTimerAtATime) {
  auto& container = Show<BossFightTimerWidgetsContainer>(R"({
    "BossFightTimerWidgetsContainer": {"_timersPooler": "#Pool", "_timersParent": "#"},
    "/Pool": {"GameObjectPoolerComponent": {"_objectToPool": "#Timer"}},
    "/Timer": {"use": "ui/mission/widgets/BossTimer", "active": false, "Poolable": {}}})");
  int ends = 0;
  container.OnTimerExpired.add(&container, [&] { ++ends; });
  container.Initialize(localization.get(), Resolver::GetInstance<Timer::VantorTime>().get());
  EXPECT_EQ(container.GetTimeRemaining(), 0);
  container.Begin(30, 1);
  // A second Begin() without an End() replaces the running timer: 20 seconds are left instead of
  // 30, and a single timer widget is found below the container.
  container.Begin(20, 1);
  EXPECT_EQ(container.GetTimeRemaining(), 20);
  EXPECT_EQ(container.object().findAllBelow<BossFightTimerWidget>().size(), 1);
  // The expiry of the inner timer is passed on by the container. It arrives once, although three
  // rounds were begun, so the replaced timers must not report anything.
  container.Begin(0, 1);
  frames(2);
  EXPECT_EQ(ends, 1);
  container.End();
  EXPECT_FALSE(container.HasActiveTimer());
}

TEST_F(BossFightWidgetsTest, TheResultsTellWhereThePointsCameFrom) {
  auto& results = Show<BossFightEndMissionWidget>("ui/mission/widgets/BossFightResults");
  BossFightPointsAggregator points(3);
  points.UpdatePoints(
      {.EventType = CompanionDamage, .LoopCount = 1, .AddedPoints = 40.7f, .TotalPoints = 40.7f});
  // LoopCount starts from zero, so these 60 points belong to the row Loop1. The companions' 40.7
  // points came in loop 1 but show up in their own row, not in Loop2.
  points.UpdatePoints({.EventType = LoopCompleted, .LoopCount = 0, .AddedPoints = 60, .TotalPoints = 100.7f});
  MissionStats stats;
  stats.heroes.push_back({.id = "Hero_Mara"});  // Her damage was never counted by loops.
  stats.companions = {{.damageDealtPerLoop = {100, 50.5f}}, {.damageDealtPerLoop = {10}}};
  stats.bossFightStats = BossFightStats{.bossLoopsCompleted = 2, .bossLoopRemainingTimes = {75.9f, 5}};
  BossFight fight;
  fight.numLoops = 5;
  results.SetupText(fight, points, stats, localization.get());

  // Puts a row into one string, its value and its points, and adds "dimmed" if the row's shade is
  // active.
  const auto row = [&](const char* name) {
    const auto& widget = *Part(results, name).find<BossFightEndMissionStatWidget>();
    return TextOf(widget, "Value") + ' ' + TextOf(widget, "Points") +
           (Part(widget, "Shade").active() ? " dimmed" : "");
  };
  // Fractions are dropped: 75.9 seconds become 01:15 and 40.7 points become 40. The companions'
  // damage is summed over both of them and all their loops, 100 + 50.5 + 10 = 160.5, shown as 160.
  // Loop2 has a time but no points and stays bright, while Loop3, which was not completed, is
  // dimmed, as is the hero without any damage per loop.
  EXPECT_EQ(row("Loop1"), "01:15 60");
  EXPECT_EQ(row("Loop2"), "00:05 0");
  EXPECT_EQ(row("Loop3"), "00:00 0 dimmed");
  EXPECT_EQ(row("Hero"), "0 0 dimmed");
  EXPECT_EQ(row("Companions"), "160 40");
  // Two loops are completed, so the fight had reached the third.
  EXPECT_EQ(TextOf(results, "LoopCount"), "3");

  // With only two loops in the fight the count stops at 2 instead of going on to 3, and the row of
  // the third loop disappears.
  fight.numLoops = 2;
  results.SetupText(fight, points, stats, localization.get());
  EXPECT_EQ(TextOf(results, "LoopCount"), "2") << "he has won them all";
  EXPECT_TRUE(Part(results, "Loop2").active());
  EXPECT_FALSE(Part(results, "Loop3").active());
}

}  // namespace
}  // namespace Tessarin
