/*
 * Plays small timelines written as JSON and checks what their tracks do to the scene. Place writes
 * the script and a stage whose director starts by itself, then puts the stage into the scene. The
 * tests advance time by frames or set it directly, and look at the active cards or at the
 * director's time.
 */
#include "View/Widgets/TimelineSkipTrackHandler.h"
#include "engine/assets/AssetTest.h"
#include "engine/assets/AssetUse.h"
#include "engine/scene/Instantiate.h"
#include "engine/timelines/TimelineDirector.h"

namespace Tessarin {
namespace {

class TimelineWidgetsTest : public AssetTest {
 protected:
  // The text in more continues inside the director's braces, so it has to close them itself before
  // it adds other components or children.
  SceneObject& Place(const std::string& tracks, const std::string& more) {
    write("Script.json", R"({"type": "Timeline", "length": 20, "tracks": [)" + tracks + "]}");
    write("Stage.json", R"({"TimelineDirector": {"timeline": "@Script", "playOnAwake": true)" + more + "}");
    _stage = AssetUse::of("Stage.json");
    return instantiate(*_stage.get<SceneObject>());
  }

 private:
  // A member, so that the use of the asset lasts as long as the test and doesn't end with Place.
  AssetUse _stage;
};

TEST_F(TimelineWidgetsTest, CardsAppearOneAfterTheOtherAndTheRestAtTheEnd) {
  SceneObject& stage = Place(
      R"({"MultipleActivationTrack": "Cards", "clips": [{"MultipleActivationClip": null, "for": 2}]})",
      R"(, "cast": {"Cards": "#Cards"}}, "/Cards": {"/1": {"active": false}, "/2": {"active": false}, "/3": {"active": false}, "/4": {"active": false}})");
  const auto countActive = [&] {
    return std::ranges::count_if(stage.child(0).children(), &SceneObject::activeSelf);
  };
  frames(1, 0.1);
  EXPECT_EQ(countActive(), 1);
  frames(4, 0.1);
  EXPECT_EQ(countActive(), 1);
  // Four cards share a clip of 2 seconds, half a second each. The frames so far add up to little
  // more than that, so the second card is on but not the third, due at 1.
  frames(1, 0.11);
  EXPECT_EQ(countActive(), 2);
  // Jumps past the end of the clip. The last two cards never had their turn, yet they must be on.
  stage.find<TimelineDirector>()->setTime(3);
  frames();
  EXPECT_EQ(countActive(), 4);
}

TEST_F(TimelineWidgetsTest, ThePlayerSkipsFromOneMarkerToTheNext) {
  SceneObject& stage = Place(
      R"({"Track": "Skip Track", "markers": [[12, "PassSkipPoint"], [4, "PassSkipPoint"], [8, "PassSkipPoint"]]})",
      R"(}, "TimelineSkipTrackHandler": {})");
  auto& handler = *stage.find<TimelineSkipTrackHandler>();
  const auto& director = *stage.find<TimelineDirector>();
  std::string attempts;
  handler.OnSkipAttempted.add(&stage, [&](bool hasMoved) { attempts += hasMoved ? "+" : "-"; });
  // The markers are written as 12, 4, 8 but are visited in order of time.
  for (const double time : {4, 8, 12}) {
    handler.Skip();
    handler.Skip();  // The marker isn't reached yet.
    EXPECT_EQ(director.time(), time);
    frames();
  }
  // No marker is left after 12, so this attempt reports false. The second calls in the loop
  // reported true, though they didn't move the time.
  handler.Skip();
  EXPECT_EQ(attempts, "++++++-");
  // Enabling the handler anew makes it begin with the first marker again, so the next skip leads
  // back from 12 to 4.
  handler.setEnabled(false);
  handler.setEnabled(true);
  handler.Skip();
  EXPECT_EQ(director.time(), 4);
}

}  // namespace
}  // namespace Tessarin
