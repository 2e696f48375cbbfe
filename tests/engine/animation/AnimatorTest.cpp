/*
 * Builds small animator graphs from JSON, advances them frame by frame and checks the state, the
 * time, the calls and the pose that come out. The fixture writes a graph and an actor that uses
 * it, reads and instantiates them, and keeps the animator for the test. Triggers, parameters and
 * play set up a change, which the tests then observe after stepping. A state is entered with its
 * starting time in one frame and begins to advance in the next, so most expected times count one
 * step fewer than were made.
 */
#include "engine/animation/Animator.h"

#include <fmt/format.h>

#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetTest.h"
#include "engine/maths/Scalar.h"
#include "engine/scene/Callable.h"
#include "engine/scene/Instantiate.h"

namespace engine {

// Collects in one string what clip events and state behaviours report, so that a test can compare
// the order of all calls at once.
struct ClipListener : Component {
  std::string heard;
  void mark(int number) { heard += fmt::format("{} ", number); }
  void show(const Ref<AnimationClip>& clip) { heard += clip->name() + ' '; }
  void hide() { object().setActive(false); }
  void fail() { throw StateError("out of order"); }
};

// The label stands in a base of its own, which is passed to the reflection below as one of the
// bases of StateDiary. That is how the JSON can set it.
struct StateDiaryFields {
  Text label;
};
struct StateDiary : StateBehaviour, StateDiaryFields {
  // The layer number is ignored, so the notes of two layers that share a state look the same and
  // simply come twice.
  void onEnter(SceneObject& object, const StateInfo& state, int) override { note(object, "enter", state); }
  void onUpdate(SceneObject& object, const StateInfo& state, int) override { note(object, "at", state); }
  void onExit(SceneObject& object, const StateInfo& state, int) override { note(object, "exit", state); }
  void note(SceneObject& object, const char* what, const StateInfo& state) const {
    object.find<ClipListener>()->heard += fmt::format("{}-{}-{} ", label.view(), what, state.normalizedTime);
  }
};

}  // namespace engine

// These instantiations make the types and functions known under the names that the JSON uses; an
// event whose function has no Callable line is an error on loading. They have to stand outside the
// anonymous namespace and outside engine's, as they name templates of reflect and engine from the
// global one.
template struct reflect::Class<engine::ClipListener>;
template struct reflect::Class<engine::StateDiary, engine::StateBehaviour, engine::StateDiaryFields>;
template struct engine::Callable<&engine::ClipListener::mark>;
template struct engine::Callable<&engine::ClipListener::show>;
template struct engine::Callable<&engine::ClipListener::hide>;
template struct engine::Callable<&engine::ClipListener::fail>;

namespace engine {
namespace {

constexpr int idle = nameHash("Idle"), open = nameHash("Open"), run = nameHash("Run");

class AnimatorTest : public AssetTest {
 protected:
  // The graph is given as bare fields without the outer braces, since the type is put in front of
  // them here.
  void load(const std::string& graph) {
    write("Graph.json", R"({"type": "AnimatorGraph", )" + graph + "}");
    write("Actor.json",
          R"({"components": [{"type": "Animator", "graph": "@Graph"}, {"type": "ClipListener"}]})");
    file = AssetReader().read("Actor.json");
    animator = instantiate(*file.get<SceneObject>()).find<Animator>();
  }
  void loadStates(const std::string& states) { load(R"("layers": [{"states": [)" + states + "]}]"); }

  // A quarter of a second is exact in binary, which lets the tests compare most times with
  // EXPECT_EQ.
  static void step(int count = 1) { frames(count, 0.25); }
  int state(int layer = 0) const { return animator->current(layer).nameHash; }
  float time() const { return animator->current(0).normalizedTime; }
  // Reading empties the diary, so each expectation sees just what was added since the one before.
  std::string heard() const { return std::exchange(animator->object().find<ClipListener>()->heard, {}); }

  AssetUse file;
  Ref<Animator> animator;
};

TEST_F(AnimatorTest, AStatesNameLeadsToItFromEverywhereAndItsTimeGoesPastOne) {
  loadStates(R"({"name": "Idle"}, {"name": "Open", "length": 0.5})");
  EXPECT_TRUE(animator->hasState(0, open));
  EXPECT_FALSE(animator->hasState(1, open));
  animator->setTrigger(open);
  // No state is called Run here, so this trigger must change nothing. The one before it waits for
  // the next frame, which is why the state is still Idle below.
  animator->setTrigger(run);
  EXPECT_EQ(state(), idle);
  step();
  EXPECT_EQ(state(), open);
  EXPECT_EQ(time(), 0);
  // Three steps of 0.25 in a state of length 0.5 give 1.5: the time is counted on after the end
  // and not held at 1.
  step(3);
  EXPECT_EQ(time(), 1.5f);
  // A trigger for the state that is already playing starts it again from 0.
  animator->setTrigger(open);
  step();
  EXPECT_EQ(time(), 0);

  animator->setTrigger(idle);
  // The names of states appear among the parameters as triggers without being declared. Resetting
  // them all withdraws the one for Idle before a frame has used it.
  for (const auto& [id, kind] : animator->parameters())
    if (kind == ParameterKind::Trigger) animator->resetTrigger(id);
  step();
  EXPECT_EQ(state(), open);
}

TEST_F(AnimatorTest, DisabledItStandsStillAndWithItsObjectItStartsAnew) {
  loadStates(R"({"name": "Idle"}, {"name": "Open", "length": 1})");
  animator->setTrigger(open);
  step(2);
  animator->setEnabled(false);
  step();
  EXPECT_EQ(time(), 0.25f);

  // Switching the object off and on drops both the state and this waiting trigger. Otherwise the
  // step at the end would lead to Open instead of Idle.
  animator->setTrigger(open);
  animator->object().setActive(false);
  animator->object().setActive(true);
  animator->setEnabled(true);
  step();
  EXPECT_EQ(state(), idle);
}

TEST_F(AnimatorTest, OnlyAnUnscaledOnePlaysDuringAPause) {
  loadStates(R"({"name": "Idle", "length": 1})");
  Loop::timeScale = 0;
  step(2);
  EXPECT_EQ(time(), 0);
  animator->unscaled = true;
  animator->speed = 2;
  // Even with the time scale at 0 the frame lasts 0.25 for an unscaled animator, and a speed of 2
  // makes that 0.5 of the length.
  step();
  EXPECT_EQ(time(), 0.5f);
}

TEST_F(AnimatorTest, TakesTheFirstOpenTransitionAndKeepsATriggerUntilItIsUsed) {
  load(R"("parameters": [{"name": "Pace", "kind": "Float"}], "layers": [{"states": [
      {"name": "Idle", "transitions": [{"to": "Run", "when": [{"parameter": "Pace", "is": "Greater", "value": 1}]}]},
      {"name": "Run", "length": 1, "speedParameter": "Pace",
       "transitions": [{"to": "Open", "atEnd": true, "when": [{"parameter": "Open"}]}, {"to": "Idle", "atEnd": true}]},
      {"name": "Open"}]}])");
  // Open is named by a transition of Run, so here it does not lead to its state from everywhere:
  // the animator stays in Idle and the trigger waits. A pace of exactly 1 is not greater than 1,
  // so the way to Run is closed as well.
  animator->setTrigger(open);
  animator->setFloat(nameHash("Pace"), 1);
  step(2);
  EXPECT_EQ(state(), idle);
  animator->setFloat(nameHash("Pace"), 2);
  // The first step enters Run at 0, the second adds 0.25 * 2. One more reaches the end, where both
  // transitions are open except for the trigger; as it is still set, the first in the list wins.
  step(2);
  EXPECT_EQ(time(), 0.5f);
  step();
  EXPECT_EQ(state(), open);
  animator->setTrigger(run);
  // Run is entered at 0, stands at 0.5 and ends in the third step. The Open trigger was used up
  // before, so the second transition leads to Idle. It stops there for this frame, although the
  // pace of 2 would open the way to Run again.
  step(3);
  EXPECT_EQ(state(), idle);
}

TEST_F(AnimatorTest, OneTriggerServesAllLayers) {
  load(
      R"("layers": [{"states": [{"name": "Idle"}, {"name": "Open"}]}, {"states": [{"name": "Run"}, {"name": "Open"}]}])");
  // Both layers must see the trigger in the same frame; if the first one consumed it, the second
  // would stay in Run.
  animator->setTrigger(open);
  step();
  EXPECT_EQ(state(0), open);
  EXPECT_EQ(state(1), open);
}

TEST_F(AnimatorTest, EventsComeOnceInEachPassInTheOrderOfTheirTimes) {
  // The events are deliberately out of order in the file, and the first has no function and so
  // leaves no trace. The clip also hands itself to show through "@Step".
  write("Step.json", R"({"type": "AnimationClip", "length": 0.5, "events": [{"time": 0.1},
      {"time": 0.5, "function": "mark", "number": 2}, {"time": 0, "function": "mark", "number": 1},
      {"time": 0.25, "function": "show", "object": "@Step"}]})");
  loadStates(R"({"name": "Idle", "clip": "@Step"}, {"name": "Run", "clip": "@Step", "loops": true})");
  // Six steps run far past the end of the clip, but without looping each event is heard once.
  step(6);
  EXPECT_EQ(heard(), "1 Step 2 ");
  animator->setTrigger(run);
  animator->speed = 3;
  // The first step enters Run and calls the event at 0. The second covers 0.75 seconds, one and a
  // half passes: Step at 0.25, 2 at 0.5, then 1 and Step of the next pass. None may be lost or
  // swapped in so long a frame.
  step(2);
  EXPECT_EQ(heard(), "1 Step 2 1 Step ");
  animator->clipEvents = false;
  step();
  EXPECT_EQ(heard(), "");
}

TEST_F(AnimatorTest, AnEventMayFailOrSwitchTheObjectOff) {
  // All four events share the time 0 and are called in the order of the file. The error of the
  // first is logged and does not stop the second, but after hide has switched the object off the
  // fourth is not called.
  loadStates(R"({"name": "Idle", "events": [{"function": "fail"}, {"function": "mark", "number": 1},
                                            {"function": "hide"}, {"function": "mark", "number": 2}]})");
  log.expect("out of order");
  step(3);
  EXPECT_EQ(heard(), "1 ");
}

TEST_F(AnimatorTest, EachHasBehavioursOfItsOwnThatHearOfTheirState) {
  loadStates(R"({"name": "Idle", "length": 1, "behaviours": [{"type": "StateDiary", "label": "idle"}]},
                {"name": "Run", "length": 1, "behaviours": [{"type": "StateDiary", "label": "run"}]})");
  step(2);
  animator->play(run, 0, 0.5f);
  step(2);
  // Playing the state that already runs just moves its time: the diary gets "run-at-0" with no
  // exit or enter. The earlier change to another state has both, and takes 0.5 as its starting
  // time.
  animator->play(run, 0, 0);
  step();
  EXPECT_EQ(heard(), "idle-enter-0 idle-at-0.25 idle-exit-0.25 run-enter-0.5 run-at-0.75 run-at-0 ");
  ASSERT_EQ(animator->behaviours<StateDiary>().size(), 2);
  // A copy made from the animator must get new behaviours, not references to those of the
  // original.
  EXPECT_NE(instantiate(*animator).behaviours<StateDiary>(), animator->behaviours<StateDiary>());
}

TEST_F(AnimatorTest, ALayerThatFollowsSharesStatesAndTimesButHasItsOwnBehavioursAndWeight) {
  load(
      R"("layers": [{"states": [{"name": "Idle"}, {"name": "Run", "length": 1, "events": [{"function": "mark", "number": 7}],
                                                    "behaviours": [{"type": "StateDiary", "label": "run"}]}]},
                     {"follows": 0, "weight": 0.5}])");
  // One behaviour is declared, but each of the two layers makes its own. The event, in contrast,
  // is heard once, from the layer that is followed.
  EXPECT_EQ(animator->behaviours<StateDiary>().size(), 2);
  animator->setTrigger(run);
  step(2);
  EXPECT_EQ(heard(), "run-enter-0 run-enter-0 7 run-at-0.25 run-at-0.25 ");
  // Jumping back to 0 inside the state does not call the event at 0 again, so no 7 is heard.
  animator->play(run, 0, 0);
  step();
  EXPECT_EQ(heard(), "run-at-0 run-at-0 ");
  EXPECT_EQ(state(1), run);

  animator->setLayerWeight(1, 1);
  EXPECT_EQ(animator->layerWeight(1), 1);
  // A restart returns to the graph's own weight of 0.5 and forgets the one set here.
  animator->restart();
  EXPECT_EQ(animator->layerWeight(1), 0.5f);
  EXPECT_EQ(state(1), idle);
}

TEST_F(AnimatorTest, AFlagLeadsToItsStateFromAnywhereWithoutStartingItAgain) {
  load(R"("parameters": [{"name": "IsOpen", "kind": "Bool"}], "layers": [{
      "states": [{"name": "Idle"}, {"name": "Open", "length": 1}], "transitions": [{"to": "Open", "when": [{"parameter": "IsOpen"}]}]}])");
  animator->setBool(nameHash("IsOpen"), true);
  // The flag stays true, unlike a trigger that is used up. If it led into Open anew in every
  // frame, the time would be 0 instead of 0.5.
  step(3);
  EXPECT_EQ(time(), 0.5f);
  EXPECT_TRUE(animator->getBool(nameHash("IsOpen")));
}

TEST_F(AnimatorTest, OverridesFillTheSlotsOfOneAnimatorAndOutlastARestart) {
  write("Stand.json", R"({"type": "AnimationClip", "length": 2})");
  write("Dash.json", R"({"type": "AnimationClip", "length": 0.5, "loops": true})");
  const AssetUse stand = AssetReader().read("Stand.json"), dash = AssetReader().read("Dash.json");
  load(R"("parameters": [{"name": "Pace", "kind": "Float"}], "slots": ["Spare"], "layers": [{"states": [
      {"name": "Idle", "blend": {"parameter": "Pace", "clips": [{"at": 0, "slot": "Slow"}, {"at": 1, "slot": "Fast"}]}},
      {"name": "Run", "slot": "Fast"}]}])");
  auto pairs = animator->overrides();
  // The declared slot Spare comes first, then Slow and Fast as the states use them; Fast occurs
  // twice and counts once. The subspan below leaves Spare out.
  ASSERT_EQ(pairs.size(), 3);
  EXPECT_EQ(pairs[1].original->name(), "Slow");
  pairs[1].replacement = stand.get<AnimationClip>();
  animator->setOverrides(std::span(pairs).subspan(1));
  animator->setOverride("Fast", dash.get<AnimationClip>());
  // The overrides belong to this one animator. A new instance has empty slots and so a length of
  // 0.
  EXPECT_EQ(instantiate(*animator).current(0).length, 0);

  animator->object().setActive(false);
  animator->object().setActive(true);
  // At pace 0 the slot Slow plays the clip of length 2, so the second step reaches 0.25 / 2 =
  // 0.125. This also shows that the overrides survived the switching off.
  step(2);
  EXPECT_EQ(time(), 0.125f);
  // 0.6 is nearer to 1 than to 0, so Fast takes over. The normalized time is carried along and
  // grows by 0.25 / 0.5, from 0.125 to 0.625.
  animator->setFloat(nameHash("Pace"), 0.6f);
  step();
  EXPECT_EQ(time(), 0.625f);
  EXPECT_TRUE(animator->current(0).loops);
}

TEST_F(AnimatorTest, TheTracksOfThePlayingClipsPoseTheObjectAndALaterLayerWins) {
  write("Bob.json", R"({"type": "AnimationClip", "length": 0.5, "loops": true,
                        "tracks": [{"property": "Y", "keys": [[0, 0], [0.25, 2], [0.5, 0]]}]})");
  write(
      "Fall.json",
      R"({"type": "AnimationClip", "length": 0.25, "tracks": [{"property": "Y", "keys": [[0, 0], [0.25, -1]]}]})");
  load(
      R"("layers": [{"states": [{"name": "Run", "clip": "@Bob"}]}, {"weight": 0, "states": [{"name": "Idle", "clip": "@Fall"}]}])");
  // The clip has then run for 0.75 seconds, which is 0.25 into its second pass and the height of
  // 2. Fall has no weight yet. With full weight it holds its last key, -1, long after its end, and
  // overrides the first layer.
  step(4);
  EXPECT_EQ(animator->transform().position().y, 2);
  animator->setLayerWeight(1, 1);
  step();
  EXPECT_EQ(animator->transform().position().y, -1);
}

TEST_F(AnimatorTest, WhatAClipHasMovedGoesBackWhenItIsToRestoreThePose) {
  write("Bow.json", R"({"type": "AnimationClip", "length": 1, "tracks": [
    {"property": "Pitch", "keys": [[0, 90]]}, {"property": "Y", "keys": [[0, -1]]}]})");
  loadStates(R"({"name": "Idle"}, {"name": "Open", "clip": "@Bow"})");
  animator->restoresPose = true;
  Transform& place = animator->transform();
  // Set before a clip has moved anything, so this is the position that has to come back. The clip
  // puts its -1 in place of the 3 and does not add it.
  place.setLocalPosition({0, 3, 0});
  animator->setTrigger(open);
  step(2);
  EXPECT_NEAR(place.up().z, 1, 1e-5);
  EXPECT_EQ(place.position().y, -1);
  animator->setTrigger(idle);
  step();
  EXPECT_EQ(place.up(), Vec3::up);
  EXPECT_EQ(place.position().y, 3);
}

TEST_F(AnimatorTest, AFigurePassesFromPoseToPoseWithinATenthOfASecondButBeginsInItsFirst) {
  write("Bow.json", R"({"type": "AnimationClip", "length": 1, "tracks": [
    {"property": "Pitch", "keys": [[0, 60]]}, {"property": "Y", "keys": [[0, -0.6]]}]})");
  write("Drop.json",
        R"({"type": "AnimationClip", "length": 1, "tracks": [{"property": "Y", "keys": [[0, 5]]}]})");
  loadStates(R"({"name": "Idle", "clip": "@Bow"}, {"name": "Run"}, {"name": "Open", "clip": "@Drop"})");
  animator->restoresPose = true;
  const Transform& place = animator->transform();
  // Advances one frame of a thirtieth of a second and then compares, so a passage of a tenth takes
  // three calls. The pitch is read from how far the up axis leans towards z.
  const auto expectPose = [&](float y, float pitch) {
    frames(1, 1.0 / 30);
    EXPECT_NEAR(place.localPosition().y, y, 1e-3f);
    EXPECT_NEAR(toDegrees(std::atan2(place.up().z, place.up().y)), pitch, 0.1f);
  };
  expectPose(-0.6f, 60);
  animator->setTrigger(run);
  expectPose(-0.4f, 40);
  expectPose(-0.2f, 20);
  // The new passage starts at -0.2 and 20 degrees. The remaining 0.4 and 40 degrees are again
  // covered in three equal parts, so it takes its full time although the way is shorter.
  animator->setTrigger(idle);  // Back again, from where it has got to.
  expectPose(-0.2f - 0.4f / 3, 20 + 40.0f / 3);
  expectPose(-0.2f - 0.8f / 3, 20 + 80.0f / 3);
  expectPose(-0.6f, 60);
  animator->setTrigger(open);  // It stands too far away for a passage.
  // The height jumps to 5 at once, but the turning still passes over: a third of the way from 60
  // to 0 leaves 40.
  expectPose(5, 40);
  animator->object().setActive(false);
  animator->object().setActive(true);
  expectPose(-0.6f, 60);
}

TEST_F(AnimatorTest, AFiguresBlendMixesTheTwoNearestClips) {
  write("Walk.json", R"({"type": "AnimationClip", "length": 1, "loops": true, "tracks": [
    {"property": "Y", "keys": [[0, 1]]}, {"property": "Pitch", "keys": [[0, 40]]}]})");
  write(
      "Run.json",
      R"({"type": "AnimationClip", "length": 1, "loops": true, "tracks": [{"property": "Y", "keys": [[0, 3]]}]})");
  load(R"("parameters": [{"name": "Pace", "kind": "Float"}], "layers": [{"states": [
      {"name": "Idle", "blend": {"parameter": "Pace", "clips": [{"at": 2, "clip": "@Run"}, {"at": 0, "slot": "Stand"}, {"at": 1, "clip": "@Walk"}]}}]}])");
  const Transform& place = animator->transform();
  animator->setFloat(nameHash("Pace"), 1.25f);
  step(2);
  // The pace of 1.25 is nearest to Walk, whose height of 1 is taken as it is.
  EXPECT_EQ(place.localPosition().y, 1) << "Only figures have a pose to mix from.";
  // The clips have moved the object by now. It is put back before restoresPose is set, so that
  // their pose does not become the one to return to.
  animator->transform().setLocalPosition({});
  animator->transform().setLocalRotation({});
  animator->restoresPose = true;
  // Between two clips each counts by its nearness: at 1.25 the height is 0.75 * 1 + 0.25 * 3 =
  // 1.5, and the pitch 0.75 * 40 = 30, since Run has no track for it. The empty slot Stand counts
  // as the rest pose, so 0.25 gives a quarter of Walk. Beyond the last clip, at 9, Run plays
  // alone. The clips stand unsorted in the graph.
  const std::tuple<float, float, float> cases[] = {
      {0, 0, 0}, {0.25f, 0.25f, 10}, {1, 1, 40}, {1.25f, 1.5f, 30}, {1.75f, 2.5f, 10}, {2, 3, 0}, {9, 3, 0}};
  for (const auto& [pace, y, pitch] : cases) {
    animator->setFloat(nameHash("Pace"), pace);
    step(3);
    EXPECT_NEAR(place.localPosition().y, y, 1e-4f) << pace;
    EXPECT_NEAR(toDegrees(std::atan2(place.up().z, place.up().y)), pitch, 0.1f) << pace;
  }
}

TEST_F(AnimatorTest, WrongNamesAreErrorsWhenItIsLoaded) {
  const std::pair<std::string, std::string> cases[] = {
      {R"("events": [{"function": "Finish"}])", "Callable line for \"Finish\""},
      {R"("transitions": [{"to": "Rest"}])", "no state \"Rest\""},
      {R"("transitions": [{"to": "Idle", "when": [{"parameter": "Tired"}]}])", "no parameter \"Tired\""},
      {R"("speedParameter": "Pace")", "no parameter \"Pace\""},
  };
  for (const auto& [fields, error] : cases) {
    // Lets go of the former use before files of the same names are written and read again. The
    // expected error has to be announced before loading, as that is when it is logged.
    file = {};
    log.expect(error);
    loadStates(R"({"name": "Idle", )" + fields + "}");
  }
}

}  // namespace
}  // namespace engine
