/*
 * Plays small timelines written as JSON and checks in which order a TimelineDirector enters, calls
 * and leaves their clips. The Note clip writes its calls into a diary shared by the whole file;
 * heardAfter() runs some frames, then returns and empties it, so an expectation covers just the
 * time since the last look. Clips without "at" follow the one before them, and those without "for"
 * last 0.1 seconds; the expected times rest on both. play() puts one row of clips on a new
 * director, place() builds a whole stage with a cast.
 */
#include "engine/timelines/TimelineDirector.h"

#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetTest.h"
#include "engine/camera/RigCamera.h"
#include "engine/scene/Callable.h"
#include "engine/scene/Instantiate.h"
#include "engine/timelines/StockClips.h"

namespace engine {

namespace {
std::string diary;
}

struct NoteFields {
  Text name;
  Text does;           // In its first frame: jump, pause, restart or fail.
  bool holds = false;  // For a second, when it is left.
};

// Writes "a(" when it is entered, "a" and the object that is bound in each frame, and "a)" when it is left; with "!" when
// its play was over by then.
class Note : public ClipBehaviour, NoteFields {
  void onClipStarted() override {
    note("(");
    isEntered_ = true;
  }
  void onFrame(float, SceneObject* bound) override {
    note(bound ? ":" + bound->name() : "");
    const Text deed = std::exchange(does, "");
    if (deed == "jump") director()->setTime(1);
    if (deed == "pause") director()->pause();
    if (deed == "restart") director()->play();
    if (deed == "fail") throw StateError("the clip broke");
  }
  void onClipPaused() override {
    // The flag is cleared as it is read, so a call without an entry before it writes nothing.
    if (!std::exchange(isEntered_, false)) return;
    note(director() ? ")" : ")!");
    if (holds && director()) forget(holdForOneSecond());
  }
  Task<> holdForOneSecond() {
    director()->hold();
    for (const float end = Loop::gameTime() + 1; Loop::gameTime() < end;) co_await nextFrame();
    // The director is asked for again after the wait, because its play may have ended during that
    // second, and then there is nothing to release.
    if (director()) director()->release();
  }
  void note(const std::string& what) const { diary += std::string(name) + what; }

  bool isEntered_ = false;
};

struct MarkerAudience : Component {
  void pass() { diary += "|"; }
};

}  // namespace engine

// These stand outside namespace engine, since an explicit instantiation has to be in a namespace
// that encloses its template, here reflect. They list the types and the function that the JSON
// below names.
template struct reflect::Class<engine::Note, engine::ClipBehaviour, engine::NoteFields>;
template struct reflect::Class<engine::MarkerAudience, engine::Component>;
template struct engine::Callable<&engine::MarkerAudience::pass>;

namespace engine {
namespace {

class TimelineDirectorTest : public AssetTest {
 protected:
  TimelineDirectorTest() { diary.clear(); }

  // Files are named by how many are held, so the first is Script0. The list keeps each timeline in
  // use after the reference is returned.
  Timeline& load(const std::string& tracks) {
    const std::string file = "Script" + std::to_string(files.size()) + ".json";
    write(file, R"({"type": "Timeline", "tracks": [)" + tracks + "]}");
    return *files.emplace_back(AssetReader().read(file)).get<Timeline>();
  }
  // A director with further fields, components beside it and objects below it.
  TimelineDirector& place(const std::string& tracks, const std::string& more) {
    // The stage refers to @Script0, so this has to be the first load of a test. What comes in more
    // continues the director's JSON object and must close it, as "}" does; just the outermost
    // brace is added here.
    load(tracks);
    write("Stage.json", R"({"TimelineDirector": {"timeline": "@Script0", "playOnAwake": true)" + more + "}");
    files.push_back(AssetReader().read("Stage.json"));
    return *instantiate(*files.back().get<SceneObject>()).find<TimelineDirector>();
  }
  void play(const std::string& clips) {
    director = &SceneObject::create("Stage").add<TimelineDirector>();
    director->play(&load(R"({"Track": "Row", "clips": [)" + clips + "]}"));
  }
  static std::string heardAfter(int count, double seconds) {
    frames(count, seconds);
    return std::exchange(diary, {});
  }

  std::vector<AssetUse> files;
  Ref<TimelineDirector> director;
};

TEST_F(TimelineDirectorTest, EntersCallsAndLeavesEveryClipHoweverLongAFrameIs) {
  // A mission ends with such a clip.
  const std::string clips =
      R"({"Note": "a", "at": 0.5, "for": 0.01}, {"Note": "b", "for": 0.2}, {"Note": "c"})";
  // Clip a lies from 0.5 to 0.51, so frames of 0.1 or 0.3 seconds step right over it, and it has
  // to be entered and left all the same.
  for (const double frame : {1. / 120, 0.1, 0.3}) {
    Loop::reset();
    play(clips);
    std::string heard = heardAfter(toInt(1 / frame), frame);
    heard.erase(std::ranges::unique(heard).begin(), heard.end());  // Only how often a clip is called differs.
    EXPECT_EQ(heard, "a(a)b(b)c(c)") << frame;
    EXPECT_FALSE(director->isPlaying());
    EXPECT_EQ(director->time(), 0);
  }
}

TEST_F(TimelineDirectorTest, EntersNothingInsideTheCallSoThatObjectsCanBeBoundAfterIt) {
  play(R"({"Note": "a", "for": 1})");
  EXPECT_EQ(diary, "");
  EXPECT_TRUE(director->isPlaying());
  const std::shared_ptr<Track> row = dynamic_cast<Timeline&>(*director->timeline).rootTracks()[0];
  SceneObject& hero = SceneObject::create("Hero");
  director->bind(row, &SceneObject::create("Extra"));
  director->bind(row, &hero);
  EXPECT_EQ(heardAfter(2, 0.1), "a(a:Heroa:Hero");
  hero.destroy();
  // Destruction takes effect at the end of a frame: the next one still finds Hero, the one after
  // finds nobody.
  EXPECT_EQ(heardAfter(2, 0.1), "a:Heroa");
}

TEST_F(TimelineDirectorTest, WaitsAtTheEndOfAClipThatHoldsIt) {
  play(R"({"Note": "a", "holds": true}, {"Note": "b"})");
  // Reads as a( for entering, a for the one frame and a) for leaving; the hold keeps b from
  // starting in the rest of that frame.
  EXPECT_EQ(heardAfter(1, 0.3), "a(aa)");
  EXPECT_EQ(heardAfter(3, 0.3), "");
  EXPECT_TRUE(director->isPlaying());
  EXPECT_NEAR(director->time(), 0.1, 1e-6);
  EXPECT_EQ(heardAfter(2, 0.3), "b(bb)");
  EXPECT_FALSE(director->isPlaying());
}

TEST_F(TimelineDirectorTest, AHoldAtTheVeryEndKeepsItPlayingAndOneOfAnOldPlayDoesNotTouchTheNext) {
  play(R"({"Note": "a", "holds": true})");
  frames(2, 0.3);
  EXPECT_TRUE(director->isPlaying());
  director->play();
  frames(1, 0.05);
  director->hold();
  frames(4, 0.3);  // The work of the first play ends meanwhile.
  EXPECT_NEAR(director->time(), 0.05, 1e-6);
  director->release();
  // The second play holds for a second at its own end, so these 1.8 seconds have to outlast that
  // as well.
  frames(6, 0.3);
  EXPECT_FALSE(director->isPlaying());
}

TEST_F(TimelineDirectorTest, AClipMayJumpPauseStartAnotherPlayOrFail) {
  log.expect("the clip broke");
  play(
      R"({"Note": "a", "does": "jump"}, {"Note": "b"}, {"Note": "c", "at": 1, "does": "fail"}, {"Note": "d", "does": "pause"})");
  // The jump to 1 passes over b, which lies from 0.1 to 0.2. The failing c is still left properly,
  // and d pauses at its own start, 1.1.
  EXPECT_EQ(heardAfter(2, 0.3), "a(aa)c(cc)d(dd)") << "b lies between";
  EXPECT_TRUE(director->isPaused());
  EXPECT_NEAR(director->time(), 1.1, 1e-6);
  EXPECT_EQ(heardAfter(5, 0.3), "");
  EXPECT_TRUE(director->isPaused());

  play(R"({"Note": "a", "does": "restart", "for": 1}, {"Note": "b", "at": 0, "for": 1})");
  // Both clips are entered before either has a frame; a's restart then ends the old play, so b is
  // left without one.
  EXPECT_EQ(heardAfter(1, 0.1), "a(b(aa)!b)!") << "they lose their director before they are left";
  EXPECT_TRUE(director->isPlaying());
}

TEST_F(TimelineDirectorTest, SwitchingItOffEndsThePlay) {
  play(R"({"Note": "a", "for": 1}, {"Note": "b"})");
  frames(1, 0.1);
  director->object().setActive(false);
  EXPECT_EQ(std::exchange(diary, {}), "a(aa)!");
  EXPECT_FALSE(director->isPlaying());
}

TEST_F(TimelineDirectorTest, MarkersCallAFunctionOnceInEachPlayWhenTheyAreReachedOrJumpedOver) {
  // The marker without a function at 3 seconds keeps the play going after the jump to 2. The track
  // inside the muted one is silent too, as y is never heard.
  auto& stage = place(R"({"Track": "Marks", "markers": [[0.5, "pass"], [2, "pass"], [3]]},
                         {"Track": "Muted", "muted": true, "clips": [{"Note": "x"}],
                          "tracks": [{"Track": "Inner", "clips": [{"Note": "y"}]}]})",
                      R"(}, "MarkerAudience": {})");
  EXPECT_EQ(heardAfter(1, 0.3), "");
  EXPECT_EQ(heardAfter(1, 0.3), "|");
  stage.setTime(2);
  EXPECT_EQ(heardAfter(1, 0.1), "|");
  // Going back and passing 0.5 again calls nothing, as that marker was used in this play.
  stage.setTime(0);
  EXPECT_EQ(heardAfter(3, 0.3), "");
  EXPECT_TRUE(stage.isPlaying());
}

TEST_F(TimelineDirectorTest, AnAnimationMovesTheTracksObjectAndIsNeverLeftHalfway) {
  write("Rise.json", R"({"type": "AnimationClip", "length": 1,
    "tracks": [{"object": "Lid", "property": "Y", "keys": [[0, 0], [1, 4]]}]})");
  TimelineDirector& stage =
      place(R"({"AnimationTrack": "Crate", "clips": [{"AnimationPlayable": "@Rise", "for": 1}]},
                                     {"Track": "Rest", "markers": [[3]]})",
            R"(, "cast": {"Crate": "#Crate"}}, "/Crate": {"/Lid": {}})");
  const Transform& lid = stage.object().findChild("Lid")->transform();
  // After 0.4 to 0.6 seconds a straight rise to 4 stands near 2. The jump then leaves the clip
  // behind, and its last value has to be set.
  frames(3, 0.2);
  EXPECT_GT(lid.localPosition().y, 1);
  EXPECT_LT(lid.localPosition().y, 3);
  stage.setTime(2);
  frames();
  EXPECT_FLOAT_EQ(lid.localPosition().y, 4);
}

TEST_F(TimelineDirectorTest, ItsCastAnswersForTracksAndFields) {
  const SceneObject& stage =
      place(
          R"({"Track": "Boat", "clips": [{"Note": "a"}]},
               {"CameraTrack": "Views", "clips": [{"CameraShot": "Eye", "for": 0.5}]})",
          R"(, "cast": {"Boat": "#Hull", "Eye": "#Eye"}}, "/Hull": {}, "/Eye": {"RigCamera": {"priority": 2}})")
          .object();
  const RigCamera& eye = *stage.findBelow<RigCamera>();
  // The name of the track and the "Eye" of the shot are both looked up in the cast. The shot lifts
  // the camera's priority while it lasts and gives back the 2 after 0.5 seconds.
  EXPECT_EQ(heardAfter(1, 0.05), "a(a:Hull");
  EXPECT_GT(eye.priority, 100);
  frames(6, 0.1);
  EXPECT_EQ(eye.priority, 2);
}

TEST_F(TimelineDirectorTest, WhomItsCastLacksIsReportedWhenItIsLoaded) {
  // This is logged, not thrown, so it has to be expected before loading.
  log.expect("nobody in the cast is called \"Eye\"");
  place(R"({"CameraTrack": "T", "clips": [{"CameraShot": "Eye"}]})", "}");
}

TEST_F(TimelineDirectorTest, FilesWithMistakesAreRefused) {
  const std::pair<const char*, const char*> mistakes[] = {
      {R"({"Track": "T", "clips": [{"Sing": "a"}]})", "there is no clip \"Sing\""},
      {R"({"Row": "T"})", "there is no track \"Row\""},
      {R"({"Track": "T", "clips": [{"Note": "a", "loud": true}]})", "loud"},
      {R"({"Track": "T", "clips": [{"Note": "a", "for": 0}]})", "lasts for more than 0 seconds"},
      {R"({"CameraTrack": "T", "clips": [{"Note": "a"}]})", "doesn't take the clip engine::Note"},
      {R"({"Track": "T", "clips": [{"Note": "a", "at": "x"}]})", "number"}};
  for (const auto& [track, part] : mistakes) {
    std::string message;
    try {
      load(track);
    } catch (const Error& error) { message = error.what(); }
    EXPECT_NE(message.find(part), std::string::npos) << message;
  }
}

}  // namespace
}  // namespace engine
