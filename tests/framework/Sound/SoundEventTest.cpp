/*
 * Checks that sound components turn event names into posts on scene objects. The sound API is
 * linked first, then a component or an animator state behaviour is triggered by hand, and the
 * posts are read from the log in Audio::calls.
 */
#include "engine/audio/Audio.h"
#include "engine/reflection/Class.h"
#include "framework/Sound/SoundApiLinker.h"
#include "framework/Sound/SoundEventBehaviour.h"
#include "framework/Sound/SoundEventStateMachineBehaviour.h"
#include "support/LoopTest.h"

namespace Aldoran::Sound {
namespace {

class SoundEventTest : public LoopTest {
 protected:
  SoundEventTest() { SoundApiLinker::LinkSoundAPI(); }
};

TEST_F(SoundEventTest, ComponentsPostOnObjectsThatAreThere) {
  SceneObject& dragon = SceneObject::create("Dragon");
  const Ref<SceneObject> cave = &SceneObject::create("Cave");
  const auto& sounds = dragon.add<SoundEventBehaviour>();
  sounds.PostSoundEvent("Roar");
  sounds.PostSoundEvent("Echo", cave);
  // After the frame the Ref is empty. The second Echo is then dropped, and not posted on Dragon in
  // its place.
  cave->destroy();
  frames();
  sounds.PostSoundEvent("Echo", cave);
  EXPECT_EQ(Audio::calls, (std::vector<std::string>{"postEvent Roar on Dragon", "postEvent Echo on Cave"}));
}

TEST_F(SoundEventTest, AnimatorStatesPostWhatIsAuthored) {
  SceneObject& dragon = SceneObject::create("Dragon");
  SoundEventStateMachineBehaviour sounds;
  // Fills the field by reflection, as authored data would. The exit event stays unset, so onExit
  // posts nothing.
  reflect::fillFields<StateBehaviour>(sounds, Json::parse(R"({"_onStateEnterEventId": "Roar"})"));
  sounds.onEnter(dragon, {}, 0);
  sounds.onExit(dragon, {}, 0);
  EXPECT_EQ(Audio::calls, (std::vector<std::string>{"postEvent Roar on Dragon"}));
}

}  // namespace
}  // namespace Aldoran::Sound
