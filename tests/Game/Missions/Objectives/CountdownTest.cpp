/*
 * Runs an objective's ten second countdown against a clock that the tests move by hand. The
 * fixture first takes the backend's time from a prepared answer, then Start builds the objective,
 * listens to it and asks it to start its timer. Deadlines, completion and failure are written to
 * one string, which shows when the timer was started again and how the objective ended.
 */
#include "Game/Characters/Hero.h"
#include "Game/Missions/Objectives/BaseObjective.h"
#include "Utilities/Time/TimeController.h"
#include "Utilities/Time/Timer.h"
#include "engine/assets/AssetUse.h"
#include "engine/scene/Instantiate.h"
#include "engine/text/Format.h"
#include "framework/Vantor/API/Utils.h"
#include "framework/Vantor/VantorTest.h"
#include "support/ManualClock.h"

namespace Tessarin {
namespace {

// At 1000.4 seconds of the backend's time.
class ObjectiveCountdownTest : public Aldoran::Vantor::VantorTest {
 protected:
  ObjectiveCountdownTest() {
    const auto core = Resolver::GetInstance<Aldoran::Vantor::Core::VantorCore>();
    _time->Initialize(core, _clock);
    Answer("/utils/time/utc/now",
           {.headers = {{"date", format(invariantCulture, "{0:r}", DateTime::fromUnixSeconds(1000))}}});
    resultOf(core->CreateRequest<Aldoran::Vantor::API::Utils::Now>()->Send());
    // Puts the time between two whole seconds, so a duration of 10 ends at 1010.4 and is reported
    // as 1010.
    _clock->seconds += 0.4;
  }

  BaseObjective& Start(const std::string& fields) {
    write("Objective.json", R"({"InteractiveObject": {}, "/Zone": {"TriggerZone": {}},
      "SearchObjective": {"_interactiveObject": "#", "_objectiveDurationInSeconds": 10, )" +
                                fields + "}}");
    _file = AssetUse::of("Objective.json");
    BaseObjective& objective = *instantiate(*_file.get<SceneObject>()).find<BaseObjective>();
    objective.Initialize(_definition, _time.get(), "", "");
    objective.OnTimerStarted.add(
        &log, [this](Timer& timer) { story += std::to_string(timer.GetUnixDeadlineSeconds()) + ' '; });
    objective.OnCompleted.add(
        &log, [this](const Objective&, bool success) { story += success ? "done " : "failed "; });
    objective.SetHero(hero);
    objective.StartTimer();
    return objective;
  }
  void Pass(double seconds) {
    // Clock and frame time advance together in quarter seconds, so a deadline within the span is
    // met near its moment and not at the end.
    for (const double end = _clock->seconds + seconds; _clock->seconds < end;) {
      _clock->seconds += 0.25;
      frames(1, 0.25);
    }
  }

  SceneObject unplaced{"Hero"};
  Hero& hero = unplaced.add<Hero>();
  std::string story;

 private:
  const std::shared_ptr<engine::ManualClock> _clock = std::make_shared<engine::ManualClock>();
  const std::shared_ptr<Timer::VantorTime> _time = std::make_shared<Timer::VantorTime>();
  const Objective _definition;
  AssetUse _file;
};

TEST_F(ObjectiveCountdownTest, PausesMoveTheDeadlineAtWhichEvenACompletedObjectiveFails) {
  const BaseObjective& objective = Start(R"("_isTimed": true)");
  EXPECT_EQ(story, "1010 ");

  TimeController::Instance().PauseGame();
  Pass(20);
  TimeController::Instance().ResumeGame();
  hero.OnIsControlledByScriptedSequenceUpdated(true);
  Pass(10);
  // A repeated start must not reset the pause: the deadline moves by 20 seconds, from 1030 to
  // 1050, where a reset would add 10. The repeated end adds nothing.
  hero.OnIsControlledByScriptedSequenceUpdated(true);
  Pass(10);
  hero.OnIsControlledByScriptedSequenceUpdated(false);
  hero.OnIsControlledByScriptedSequenceUpdated(false);
  // Completion does not stop the timer. The clock reaches 1048.4 first and 1051.4 after the last
  // wait, past the deadline of 1050.4.
  objective.SetObjectiveAsCompleted(true);
  Pass(8);
  EXPECT_EQ(story, "1010 1030 1050 done ");
  Pass(3);
  EXPECT_EQ(story, "1010 1030 1050 done failed ");
}

TEST_F(ObjectiveCountdownTest, AZoneStartsItForTheHeroOnlyAndAgainOnlyAfterItsEnd) {
  const BaseObjective& objective = Start(
      R"("_isTimed": true, "_startCondition": {"TypeName": "TriggerZoneExit", "TriggerZones": [null, "#Zone"]})");
  const TriggerZone& zone = *objective.object().findBelow<TriggerZone>();
  Collider& collider = unplaced.add<SphereCollider>();
  // Neither call may start the timer: the collider is not yet on the hero's layer in the first,
  // and the second is an entry where the condition asks for an exit.
  zone.OnExit(collider);
  unplaced.setLayer(LayerIds::Hero);
  zone.OnEnter(collider);
  EXPECT_EQ(story, "");

  for (int round = 0; round < 2; ++round) {
    zone.OnExit(collider);
    Pass(6);
    // This exit comes 6 seconds into the countdown and is ignored. The failure follows at 1010.4,
    // and the next round starts at 1012.4 with a deadline of 1022.
    zone.OnExit(collider);
    Pass(6);
  }
  EXPECT_EQ(story, "1010 failed 1022 failed ");
}

TEST_F(ObjectiveCountdownTest, AnUntimedObjectiveHasNone) {
  Start(R"("_isTimed": false)");
  Pass(12);
  EXPECT_EQ(story, "");
}

}  // namespace
}  // namespace Tessarin
