/*
 * Tests a player that runs named clips without a graph of states: it sets properties of child
 * objects, passes values to functions and calls events. The fixture's actor has three clips, of
 * which Slide moves a child, Spin loops and Intro starts Spin from an event. Steps last a quarter
 * of a second, and unlike a state of the animator a clip advances in the very first step after
 * play.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetTest.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/Callable.h"
#include "engine/scene/Instantiate.h"

namespace engine {

// Its digits show which events came and in what order, and level holds the last value that a track
// has passed in.
struct ClipAudience : Component {
  std::string heard;
  float level = 0;
  void hear(int number) { heard += std::to_string(number); }
  void setLevel(float value) { level = value; }
  void playSpin() { object().find<ClipPlayer>()->play("Spin"); }
};

}  // namespace engine

template struct reflect::Class<engine::ClipAudience>;
template struct engine::Callable<&engine::ClipAudience::hear>;
template struct engine::Callable<&engine::ClipAudience::setLevel>;
template struct engine::Callable<&engine::ClipAudience::playSpin>;

namespace engine {
namespace {

class ClipPlayerTest : public AssetTest {
 protected:
  // The given fields are inserted before "clips" and must end with a comma. The empty key in a
  // track means time 0 and value 0, and Slide's events are unsorted on purpose.
  void load(const std::string& fields = {}) {
    write("Slide.json", R"({"type": "AnimationClip", "length": 1,
      "events": [{"time": 1, "function": "hear", "number": 3}, {"function": "hear", "number": 1},
                 {"time": 0.9, "function": "hear", "number": 2}],
      "tracks": [{"object": "Part", "property": "X", "keys": [{}, {"time": 1, "value": 8}]},
                 {"object": "Part", "property": "Alpha", "keys": [{}, {"time": 1, "value": 1}]},
                 {"function": "setLevel", "keys": [{}, {"time": 1, "value": 3}]}]})");
    write("Actor.json", R"({"components": [{"type": "ClipAudience"}, {"type": "ClipPlayer", )" + fields + R"(
      "clips": [{"clip": "@Slide"},
        {"name": "Spin", "length": 0.4, "loops": true, "events": [{"time": 0.05, "function": "hear", "number": 7}]},
        {"name": "Intro", "length": 0.1, "events": [{"time": 0.1, "function": "playSpin"}]}]}],
      "children": [{"name": "Part", "components": [{"type": "CanvasGroup"}]}]})");
    file = AssetReader().read("Actor.json");
    player = instantiate(*file.get<SceneObject>()).find<ClipPlayer>();
  }
  static void step(int count = 1) { frames(count, 0.25); }
  SceneObject& part() const { return player->object().child(0); }
  float x() const { return part().transform().localPosition().x; }
  ClipAudience& audience() const { return *player->object().find<ClipAudience>(); }

  AssetUse file;
  Ref<ClipPlayer> player;
};

TEST_F(ClipPlayerTest, SetsItsValuesCallsItsEventsInOrderAndEnds) {
  load();
  player->play("Slide");
  step(2);
  // Asking again for a clip that is playing does not start it over, and an unknown name is
  // ignored: the time below is still 0.5.
  player->play("Slide");
  player->play("Missing");
  EXPECT_TRUE(player->playing("Slide"));
  EXPECT_FALSE(player->playing("Missing"));
  EXPECT_EQ(player->normalizedTime("Slide"), 0.5f);
  EXPECT_EQ(x(), 4);
  EXPECT_EQ(part().find<CanvasGroup>()->alpha, 0.5f);
  EXPECT_EQ(audience().level, 1.5f);
  // Both the event at 0.9 and the one at 1 fall into the last step and must come in that order.
  // The object keeps its final values while the clip's own time returns to 0.
  step(2);
  EXPECT_FALSE(player->playing());
  EXPECT_EQ(x(), 8);
  EXPECT_EQ(audience().heard, "123");
  EXPECT_EQ(player->normalizedTime("Slide"), 0);
}

TEST_F(ClipPlayerTest, PlaysBackwardsAndPosesWithoutPlaying) {
  load();
  player->pose("Slide", 0.5f);
  EXPECT_EQ(x(), 4);
  EXPECT_FALSE(player->playing());
  // Two steps of 0.25 at twice the speed cover the whole second from the end to the start. The
  // events come in falling order, and the earlier pose has called none.
  player->setSpeed("Slide", -2);
  player->setNormalizedTime("Slide", 1);
  player->play();
  EXPECT_EQ(x(), 8);
  step(2);
  EXPECT_EQ(x(), 0);
  EXPECT_FALSE(player->playing());
  EXPECT_EQ(audience().heard, "321");
}

TEST_F(ClipPlayerTest, AnEventMayStartALoopThatGoesOnUntilItIsStopped) {
  load();
  player->play("Intro");
  // Intro ends within the first step and its event starts Spin, which then runs for four steps,
  // one second. With a length of 0.4 its event falls at 0.05, 0.45 and 0.85, hence three sevens.
  step(1 + 4);
  EXPECT_TRUE(player->playing("Spin"));
  EXPECT_EQ(audience().heard, "777");
  player->stop();
  step(4);
  EXPECT_EQ(audience().heard, "777");
}

TEST_F(ClipPlayerTest, SwitchedOffItPlaysNothingButRemembersWhatWasAskedFor) {
  load(R"("playsWhenEnabled": true,)");
  EXPECT_TRUE(player->playing("Slide"));
  player->object().setActive(false);
  // Nothing plays while the object is off, but the request is kept. When it is switched on again,
  // Spin starts in place of the default Slide.
  player->play("Spin");
  EXPECT_FALSE(player->playing());
  player->object().setActive(true);
  EXPECT_TRUE(player->playing("Spin"));
}

TEST_F(ClipPlayerTest, AClipThatNamesWhatIsMissingIsAnErrorOfTheFile) {
  for (const std::string clip :
       {R"("events": [{"function": "nothing"}])", R"("tracks": [{"property": "Fill"}])",
        R"("tracks": [{"object": "Gone", "property": "X"}])"}) {
    write("Bad.json", R"({"components": [{"type": "ClipPlayer", "clips": [{)" + clip + "}]}]}");
    file = {};
    // The error is expected from reading the file alone; nothing is instantiated. A missing child
    // is reported by its name, the other two cases by the component that would have to offer the
    // function or property.
    log.expect(clip.find("Gone") != std::string::npos ? "Gone" : "no component");
    file = AssetReader().read("Bad.json");
  }
}

}  // namespace
}  // namespace engine
