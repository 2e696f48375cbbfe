/*
 * Checks a ScriptedSequenceManager by playing small timelines written as JSON in a room with a
 * hero. Place writes the timeline and the stage, creates the objects and initializes the manager,
 * so it comes first in each test. While a play runs, the manager controls the hero and hides the
 * interface, and both are given back at its end. Clips may pause the timeline until a walk, a
 * turn, an animation or the player is done. The tests then read the exits, the bell and the hero's
 * position to see what the clips did.
 */
#include "Game/Missions/Interactive/TriggerableObject.h"
#include "Game/Missions/Room/Exit.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/Callable.h"
#include "engine/scene/Instantiate.h"
#include "engine/timelines/TimelineDirector.h"
#include "support/AnalyticsRecorder.h"
#include "support/FightTest.h"

namespace Tessarin {

struct Bell : TriggerableObject {
  // The bell is created from the stage file, so the count is shared instead of kept in an object.
  // It outlives a test, and a test that rings it has to set it back to 0.
  static inline int rung = 0;
  void Trigger() override { ++rung; }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::Bell, Tessarin::BridgedComponent>;

namespace Tessarin {
namespace {

// A hero at the origin, and a room whose manager plays one timeline.
class ScriptedSequenceTest : public FightTest {
 protected:
  // This body runs before the members are destroyed, so the loop is reset while the room, the exit
  // and the controllers still exist.
  ~ScriptedSequenceTest() override { Loop::reset(); }

  // The text in managerFields goes inside the manager's JSON object and that in more among the
  // stage's children, so each must begin with a comma unless it is empty.
  void Place(const std::string& tracks, const std::string& managerFields = "", const std::string& more = "") {
    write("test/Script.json", R"({"type": "Timeline", "tracks": [)" + tracks + "]}");
    // Both entries play the same timeline. They differ in SelectedSettings, so that Alone neither
    // takes the hero nor hides the interface.
    write("test/Stage.json", R"({
      "TimelineDirector": {"cast": {"Spot": "#Spot", "Bell": "#Bell"}},
      "ScriptedSequenceManager": {"_triggerZoneTimelines": [{"Id": "Play", "Timeline": "@test/Script"},
          {"Id": "Alone", "Timeline": "@test/Script", "SelectedSettings": "None"}])" +
                                 managerFields + R"(},
      "/Spot": {"position": [0, 0, 4]}, "/Bell": {"Bell": {}},
      "/Sticks": {"CanvasGroup": {"alpha": 0.8}, "ScriptedSequenceHiddenCanvasGroup": {}},
      "/Numbers": {"ScriptedSequenceHiddenGameObject": {}})" +
                                 more + "}");
    _stage = AssetUse::of("test/Stage.json");
    SceneObject& stage = instantiate(*_stage.get<SceneObject>());
    manager = stage.find<ScriptedSequenceManager>();
    sticks = stage.findBelow<CanvasGroup>();
    numbers = stage.childAt("Numbers");
    // The hero belongs to the fight and not to the stage, so a further call would keep the one
    // that is there.
    if (!hero) hero = &AddHero({0, 0, 0}, R"("ScriptedSequenceElement": {"_trackId": "hero"})");
    // The manager gets plain pointers to members of the fixture, which have to stay alive as long
    // as it uses them. The callback adds a + or a - for each call, so gameViews shows their number
    // and order.
    manager->Init({.charactersController = &GetCharacters(),
                   .scriptedSequenceUICollection = &parts,
                   .room = room,
                   .exitController = &exit,
                   .setGameViewsActive = [this](bool areActive) { gameViews += areActive ? "+" : "-"; },
                   .dialogOverrides = {{.type = "Start", .dialogId = "Landing"}}});
    exit.OnTriggered.add(&exit, [this](bool) { ++exits; });
  }
  Task<> Play(const char* id = "Play") { return manager->PlayTriggerZoneTimelineAsync(id); }
  bool IsInterfaceShown() const {
    // The stage gives Sticks an alpha of 0.8, so the interface counts as shown when the former
    // value is back and not merely when it is opaque.
    return sticks->alpha == 0.8f && sticks->blocksTouches && numbers->activeSelf();
  }
  bool IsPlayerFree() const { return IsInterfaceShown() && !hero->IsControlledByScriptedSequence(); }

  // The room and the parts hold a plain pointer to the dispatcher. It is declared before them so
  // that it is destroyed after them.
  const std::shared_ptr<BridgedComponentDispatcher> dispatcher =
      std::make_shared<BridgedComponentDispatcher>();
  RoomCollections room{dispatcher.get()};
  ScriptedSequenceHiddenCollectionController parts{dispatcher.get()};
  ExitController exit;
  int exits = 0;
  std::string gameViews;
  Ref<ScriptedSequenceManager> manager;
  Ref<Hero> hero;
  Ref<CanvasGroup> sticks;
  Ref<SceneObject> numbers;

 private:
  AssetUse _stage;
};

TEST_F(ScriptedSequenceTest, AnExitClipWinsTheMissionAtEveryFrameRate) {
  // The clip lasts 0.01 seconds, so a frame of 0.1 can step over all of it and must set it off
  // nevertheless.
  Place(R"({"Track": "End", "clips": [{"Exit": null, "at": 0.5, "for": 0.01}]})");
  for (const float frame : {0.1f, 1.f / 120}) {
    const Task<> play = Play();
    // Either rate plays one second: 10 frames of 0.1, or 120 frames of 1/120.
    frames(toInt(1 / frame), frame);
    EXPECT_EQ(std::exchange(exits, 0), 1) << frame;
    EXPECT_FALSE(play.done()) << "nobody moves until the room is gone";
    EXPECT_FALSE(IsPlayerFree());
  }
  // The play is still open here, so the hero must be released by the end of the manager itself.
  manager->object().destroy();
  frames();
  EXPECT_FALSE(hero->IsControlledByScriptedSequence());
}

TEST_F(ScriptedSequenceTest, TheTimelineWaitsForAWalkAndATurnAndThenGivesEverythingBack) {
  Place(R"({"CharacterTrack": "Hero", "clips": [
             {"MoveTo": "Spot", "ShouldPauseAndResume": true},
             {"RotateTowards": "Bell", "ShouldPauseAndResume": true, "RotationSpeed": 90}]},
           {"InteractiveObjectTrack": "Bell", "clips": [{"TriggerTriggerableObject": null, "at": 0.2}]})");
  const Task<> play = Play();
  EXPECT_TRUE(hero->IsControlledByScriptedSequence());
  EXPECT_FALSE(sticks->blocksTouches || numbers->activeSelf());
  // The bell's clip lies at 0.2, so it would have rung by now if the walk did not hold the
  // timeline.
  Simulate(0.5f);
  EXPECT_EQ(Bell::rung, 0) << "the hero is still on his way";
  ASSERT_TRUE(SimulateUntil([&] { return play.done(); }));
  EXPECT_EQ(std::exchange(Bell::rung, 0), 1);
  EXPECT_NEAR(hero->transform().position().z, 4, 0.1f);
  // The Bell has no position of its own and stands at the origin. The hero has walked to z 4, so
  // he faces it when his forward z is -1.
  EXPECT_NEAR(hero->transform().forward().z, -1, 0.01f);
  EXPECT_TRUE(IsPlayerFree());
}

TEST_F(ScriptedSequenceTest, WhoCannotReachHisGoalGivesUp) {
  // The wall stands at z 3, between the hero at 0 and the Spot at 4. With a speed of 0 as well he
  // makes no progress, and the play must end all the same.
  AddWall({0, 1, 3}, {29, 2, 1});
  Place(R"({"CharacterTrack": "Hero", "clips": [{"MoveTo": "Spot", "ShouldPauseAndResume": true}]})");
  hero->GetMovementBehaviour()->SetBaseSpeed(0);
  const Task<> play = Play();
  EXPECT_TRUE(SimulateUntil([&] { return play.done(); }));
}

TEST_F(ScriptedSequenceTest, AClipThatFailsDoesNotKeepTheTimeline) {
  log.expect("the object is missing or destroyed");
  Place(
      R"({"CharacterTrack": "Hero", "clips": [{"MoveTo": "Spot", "ShouldPauseAndResume": true}]},
           {"Track": "End", "clips": [{"Exit": null, "at": 0.1}]})");
  // The goal goes after the stage was set up but before the play, so the walk fails while it would
  // hold the timeline. The exit at 0.1 shows that the timeline runs on.
  manager->object().childAt("Spot")->destroy();
  frames();
  forget(Play());
  Simulate(0.5f);
  EXPECT_EQ(exits, 1);
}

TEST_F(ScriptedSequenceTest, AnAnimationLastsAsLongAsItIsToldTo) {
  Place(R"({"CharacterTrack": "Hero", "clips": [
             {"PlayAnimation": "Victory", "ShouldPauseAndResume": true, "OverrideDuration": true, "OverridenDuration": 1.5},
             {"InteractAnimation": "Standing", "for": 0.2}, {"TeleportTo": "Spot"},
             {"UseAbility": "Strike", "ShouldPauseAndResume": true}]})");
  const Task<> play = Play();
  // The overridden duration of 1.5 holds the timeline, so the teleport has not come after 1.3
  // seconds. After 2.1 seconds the 1.5 and the interaction of 0.2 are over, and it has.
  Simulate(1.3f);
  EXPECT_LT(hero->transform().position().z, 1);
  Simulate(0.8f);
  EXPECT_NEAR(hero->transform().position().z, 4, 0.1f);
  ASSERT_TRUE(SimulateUntil([&] { return play.done(); }));
  // The ability is the last clip, and the hero must be able to move again after it.
  EXPECT_TRUE(hero->GetMovementBehaviour()->enabled());
}

TEST_F(ScriptedSequenceTest, OverlappingPlaysGiveThePlayerBackTogether) {
  Place(R"({"Track": "Pause", "markers": [[1]]})");
  const Task<> first = Play();
  Simulate(0.5f);
  const Task<> second = Play();
  // This makes 1.2 seconds in all. The marker lies at 1, yet the first play is not done either,
  // because the second one began at 0.5. Both end together by 1.7.
  Simulate(0.7f);
  EXPECT_FALSE(first.done() || second.done() || IsPlayerFree());
  Simulate(0.5f);
  EXPECT_TRUE(first.done() && second.done() && IsPlayerFree());

  const Task<> alone = Play("Alone");
  EXPECT_TRUE(IsPlayerFree()) << "this one asks for nothing";
  // An unknown id must not end the play that is under way.
  forget(Play("Unknown"));
  EXPECT_FALSE(alone.done());
}

TEST_F(ScriptedSequenceTest, AnIntroHidesTheInterfaceFromThePreparationOn) {
  Place(
      R"({"Track": "Pause", "markers": [[1]]})",
      R"(, "_shouldPlayIntroSequence": true, "_overridePrimaryObjectiveTimeline": true, "_enterMissionTimeline": "@test/Script")");
  // Nothing has been played yet: Init alone hides the interface, so that it doesn't show before
  // the intro starts.
  EXPECT_TRUE(manager->AlreadyHidden());
  EXPECT_FALSE(IsInterfaceShown());
  int completed = 0;
  manager->OnRoomEnterSequenceCompleted.add(&exit, [&](ScriptedSequenceManager&) { ++completed; });
  const Task<> intro = manager->PlayEnterRoomSequenceAsync();
  Simulate(0.5f);
  // The game views are switched on at the end, so nothing is recorded at 0.5. After 1.1 seconds
  // there is exactly one call.
  EXPECT_EQ(gameViews, "");
  Simulate(0.6f);
  EXPECT_TRUE(intro.done() && IsPlayerFree());
  EXPECT_EQ(gameViews, "+");
  EXPECT_EQ(completed, 1);
}

TEST_F(ScriptedSequenceTest, AnIntroWithoutATimelineOnlyGivesTheScreenBack) {
  Place("", R"(, "_shouldPlayIntroSequence": true, "_overridePrimaryObjectiveTimeline": true)");
  int completed = 0;
  manager->OnRoomEnterSequenceCompleted.add(&exit, [&](ScriptedSequenceManager&) { ++completed; });
  // There is nothing to play, so the task is done without a frame, but the completion is still
  // announced once.
  EXPECT_TRUE(manager->PlayEnterRoomSequenceAsync().done());
  EXPECT_TRUE(IsPlayerFree());
  EXPECT_EQ(completed, 1);
}

TEST_F(ScriptedSequenceTest, ATimelineCanWaitForThePlayer) {
  Place(R"({"Track": "Story", "clips": [{"WaitingValidation": true}, {"Exit": null}]})");
  forget(Play());
  Simulate(1);
  EXPECT_EQ(exits, 0);
  // The handler is called by its name on the manager's object. Until then the waiting clip keeps
  // the exit behind it from being reached.
  CallableFunction::callOn(manager->object(), "HandleContinue", {});
  Simulate(0.1f);
  EXPECT_EQ(exits, 1);
  // The clip must take its handler away again once the wait is over.
  EXPECT_EQ(manager->OnContinuePressed.size(), 0);
}

TEST_F(ScriptedSequenceTest, TheHeroSetsOffAZoneOnce) {
  // The zone reaches from z 1 to 3, so the hero at the origin is outside of it until he is put at
  // z 2.
  Place(R"({"Track": "End", "clips": [{"Exit": null, "at": 0.1}]})", "",
        R"(, "/Door": {"position": [0, 0, 2], "SphereCollider": {"radius": 1}, "TriggerZone": {},
             "ScriptedSequenceTriggerZone": {"_id": "Play"}})");
  Simulate(0.5f);
  EXPECT_EQ(exits, 0);
  hero->transform().setPosition({0, 0, 2});
  Simulate(0.5f);
  EXPECT_EQ(exits, 1);
  // The zone is switched off once it was entered, so it can't start the timeline again.
  EXPECT_FALSE(manager->object().childAt("Door")->activeSelf());
}

TEST_F(ScriptedSequenceTest, AMissionCanReplaceADialogueByItsType) {
  Place("");
  EXPECT_EQ(manager->GetDialogOverride("Start")->dialogId, "Landing");
  // The type must match in its case too, and a blank type finds nothing.
  EXPECT_EQ(manager->GetDialogOverride("start"), nullptr);
  EXPECT_EQ(manager->GetDialogOverride(" "), nullptr);
}

}  // namespace
}  // namespace Tessarin
