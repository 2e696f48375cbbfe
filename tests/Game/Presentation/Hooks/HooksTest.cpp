/*
 * Checks how animation clips, screen elements and timelines reach the sound and effect components.
 * Sound requests are read as text from the static Audio::calls, which the fixture empties before
 * each test and Heard() empties again at each reading. An expected string therefore covers just
 * the time since the last reading, and it also fixes the order of the calls. The graphs, clips and
 * effects are small JSON assets that a test writes before it places the object that refers to
 * them.
 */
#include "Core/Sound/AudioUtils.h"
#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "framework/Sound/SoundApiLinker.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class HooksTest : public WidgetTest {
 protected:
  HooksTest() {
    Aldoran::Sound::SoundApiLinker::LinkSoundAPI();
    Audio::calls.clear();
  }
  // std::exchange leaves an empty list behind, so no call is reported twice. An empty result means
  // that nothing was asked of the audio system since the last reading.
  static std::string Heard() {
    std::string heard;
    for (const std::string& call : std::exchange(Audio::calls, {})) heard += call + "; ";
    return heard;
  }
};

// Bite lasts 0.2 seconds. Hiss comes on entry, since its entry names no activationState, Roar at
// 0.05, Snap at 0.15 and Gulp on leaving at 0.2. PlayFXData without an object and IgnoreEvent must
// stay silent, and so must Snore: Idle has no behaviour in the graph.
TEST_F(HooksTest, StatesAndClipEventsOfAnAnimatorPlaySoundsAndEffects) {
  write("Roar.json", R"({"type": "FXEventData", "Data": {"SoundEventToTrigger": "Roar"}})");
  write("Graph.json", R"({"type": "AnimatorGraph", "layers": [{"states": [{"name": "Idle"},
    {"name": "Bite", "length": 0.2, "behaviours": [{"type": "BaseAnimatorState"}], "transitions": [{"to": "Idle", "atEnd": true}],
     "events": [{"time": 0.05, "function": "PlayFXData", "object": "@Roar"}, {"time": 0.05, "function": "PlayFXData"},
                {"time": 0.1, "function": "IgnoreEvent"}, {"time": 0.15, "function": "PlaySFX", "text": "Snap"}]}]}]})");
  auto& animator = Place<Animator>(R"({"name": "Rex", "Animator": {"graph": "@Graph"}, "VFXPlayer": {},
    "AnimationEventListener": {"_vfxPlayer": "#"}, "AnimationClipAudioEventListener": {},
    "AnimatorSFXPlayer": {"_animationSFXs": [{"AnimationClipName": "Bite", "SoundEvent": "Gulp", "activationState": "Exit"},
      {"AnimationClipName": "Bite", "SoundEvent": "Hiss"}, {"AnimationClipName": "Idle", "SoundEvent": "Snore"}]}})");
  // A placed object is otherwise called "Rex(Clone)", as with the Tab below, and the expected text
  // would not match.
  animator.object().setName("Rex");
  // The restart must neither lose a listener nor register one twice, as each sound is expected
  // once.
  animator.object().setActive(false);
  animator.object().setActive(true);
  animator.setTrigger(nameHash("Bite"));
  Pass(0.5);
  EXPECT_EQ(Heard(),
            "postEvent Hiss on Rex; postEvent Roar on Rex; postEvent Snap on Rex; postEvent Gulp on Rex; ");
}

// The first opening posts its event but sets no switch, because AudioUtils has not been
// initialized yet. The later opening must set the switch before it posts the event.
TEST_F(HooksTest, AScreenElementSetsItsSwitchOnceTheNamesAreLoaded) {
  SceneObject& element = Place(R"({"name": "Tab", "RainAudioDisabler": {}, "UIFx": {"_viewSwitch": "Shop",
    "_onEnterFXs": {"SoundEventToTrigger": "Open"}, "_onExitFXs": {"SoundEventToTrigger": "Close"}}})");
  EXPECT_EQ(Heard(), "postEvent Open on Tab(Clone); ");
  Load<AudioUtils>(
      R"({"type": "AudioUtils", "_switchGroup": {"UISoundsModifier": "Screens"}, "_parameters": {"RainIntensity": "Rain"}})")
      ->Initialize();
  element.setActive(false);
  EXPECT_EQ(Heard(), "setParameter Rain 0; postEvent Close on Tab(Clone); ");
  element.setActive(true);
  EXPECT_EQ(Heard(), "setSwitch Screens Shop on Tab(Clone); postEvent Open on Tab(Clone); ");
}

// The clip sits inside a nested group, so a search of the top tracks alone would miss it. An event
// without a function ends up as PlayFXData if it has an object and as IgnoreEvent if it has none;
// a function that was authored stays.
TEST_F(HooksTest, TheClipsOfATimelineFindTheListener) {
  write("Roar.json", R"({"type": "FXEventData"})");
  write("Bite.json", R"({"type": "AnimationClip", "length": 1,
    "events": [{"object": "@Roar"}, {"time": 0.5}, {"time": 0.6, "function": "Snap"}]})");
  write("Script.json", R"({"type": "Timeline", "tracks": [{"Track": "Group", "tracks": [
    {"AnimationTrack": "Rex", "clips": [{"AnimationPlayable": "@Bite"}]}]}]})");
  Place(R"({"TimelineDirector": {"timeline": "@Script"}, "FTUEPlayableDirector": {}})");
  std::string functions;
  for (const AnimationEvent& event : AssetUse::of("Bite.json").get<AnimationClip>()->events())
    functions += event.function + " ";
  EXPECT_EQ(functions, "PlayFXData IgnoreEvent Snap ");
}

}  // namespace
}  // namespace Tessarin
