/*
 * Drives the game's audio controller with a small catalog of packages and compares the calls that
 * reach the audio layer as one joined string. The fixture writes the package files and starts the
 * addressables before a test begins; the controller then copies packages into its folder in two
 * parts, local ones first and remote ones on request. Other tests move the listener between
 * cameras, or send settings, states, switches and events. Reading the record also empties it, so a
 * test first discards the calls that it doesn't want to compare.
 */
#include "Core/Sound/AudioController.h"

#include "Core/Sound/AudioUtils.h"
#include "Core/Sound/TriggerSFX.h"
#include "engine/assets/ResourceFolder.h"
#include "engine/audio/Audio.h"
#include "engine/device/Device.h"
#include "engine/scene/Instantiate.h"
#include "engine/text/Unicode.h"
#include "framework/AddressableAssets/LoadingTest.h"
#include "framework/Sound/SoundApiLinker.h"

namespace Tessarin {
namespace {

class GameAudioTest : public Aldoran::AddressableAssets::LoadingTest {
 protected:
  // A package's name is its file's name without ".bytes": "Start.pck.bytes" becomes "Start.pck",
  // while "...bytes" leaves "..", which can't be a file in the folder. "Text" has the label
  // "remote" but not "Audio", so it must not turn up among the packages.
  GameAudioTest() {
    Aldoran::Sound::SoundApiLinker::LinkSoundAPI();
    write("catalog.json", R"({"assets": [
      {"key": "Start", "file": "Start.pck.bytes", "type": "TextAsset", "labels": ["Audio", "local"]},
      {"key": "Later", "file": "Later.pck.bytes", "type": "TextAsset", "labels": ["Audio", "remote"]},
      {"key": "Up", "file": "...bytes", "type": "TextAsset", "labels": ["Audio", "local"]},
      {"key": "Text", "file": "Wind.txt", "type": "TextAsset", "labels": ["remote"]}]})");
    write("Start.pck.bytes", "start");
    write("Later.pck.bytes", "later");
    write("...bytes", "a package with the name ..");
    forget(addressables->InitializeAsync(&downloads, &scenes, {}));
    frames(5);
  }
  // The call to result() hands on the task's failure, which the test with EXPECT_THROW relies on.
  static void Finish(const Task<>& task) {
    frames(5);
    task.result();
  }
  static std::string Calls() { return join(std::exchange(Audio::calls, {}), "; "); }

  std::shared_ptr<AddressablesController> addressables = std::make_shared<AddressablesController>();
  SceneObject& camera = SceneObject::create("Camera");
  SceneObject& listener = SceneObject::create("Listener");
  std::shared_ptr<AudioController> controller = std::make_shared<AudioController>(
      std::make_shared<AssetLoaderController>(addressables), &camera, &listener);
};

TEST_F(GameAudioTest, GetsItsPackagesInTwoParts) {
  const std::string folder = Aldoran::Sound::AudioController::GetAudioPackagesPath();
  log.expect("a name that is no file name: ..");
  // No frame runs between the two calls, so the second meets an initialization that is still under
  // way. Both tasks have to end without an error.
  const Task<> first = controller->InitializeAudioPackagesAsync();
  Finish(controller->InitializeAudioPackagesAsync());
  first.result();
  EXPECT_TRUE(controller->IsInitialized());
  EXPECT_EQ(Files::filesIn(folder), std::vector<std::string>{"Start.pck"});
  // Just the end is compared, because other calls may come before these.
  EXPECT_TRUE(
      Calls().ends_with("loadBank SB_Initial; loadFilePackage SB_Global_FTUE.pck; loadBank SB_Global_FTUE"));

  const Task<> remote = controller->InitializeRemoteAudioPackagesAsync();
  Finish(controller->InitializeRemoteAudioPackagesAsync());
  EXPECT_EQ(Files::read(folder + "/Later.pck"), "later");
  EXPECT_EQ(Files::filesIn(folder).size(), 2);
  // Here the whole record is compared: two overlapping calls load the global package and its bank
  // once.
  EXPECT_EQ(Calls(), "loadFilePackage SB_Global.pck; loadBank SB_Global");
}

TEST_F(GameAudioTest, CanInitializeAgainAfterAFailure) {
  const std::string folder = Aldoran::Sound::AudioController::GetAudioPackagesPath();
  // A folder in the place of the package makes writing it fail. Once it is gone the same
  // controller succeeds, so a failed try must not be kept as the result.
  Files::createFolder(folder + "/Later.pck");
  EXPECT_THROW(Finish(controller->InitializeRemoteAudioPackagesAsync()), IoError);
  Files::remove(folder + "/Later.pck");
  Finish(controller->InitializeRemoteAudioPackagesAsync());
  EXPECT_EQ(Files::read(folder + "/Later.pck"), "later");
}

TEST_F(GameAudioTest, ThePlayerHearsFromWhereTheListenerIs) {
  camera.transform().setPosition({1, 2, 3});
  controller->SetAudioListenerOnUICamera();
  EXPECT_EQ(listener.transform().position(), Vec3(1, 2, 3));
  controller->SetAudioListenerLocalPosition({0, 0, 1});
  // The local offset (0, 0, 1) adds to the camera's (1, 2, 3) and gives (1, 2, 4).
  EXPECT_EQ(listener.transform().position(), Vec3(1, 2, 4));

  SceneObject& turningCamera = SceneObject::create("TurningCamera");
  controller->SetAudioListenerParent(turningCamera);
  turningCamera.transform().setRotation(Quaternion::about(Vec3::up, 90));
  // The listener turns with its new parent. Back on the UI camera, which isn't turned, it must not
  // keep the 90 degrees.
  EXPECT_EQ(listener.transform().right(), turningCamera.transform().right());
  controller->SetAudioListenerOnUICamera();
  EXPECT_EQ(listener.transform().right(), Vec3::right);
}

TEST_F(GameAudioTest, TellsTheMiddleware) {
  write("resources/Sounds.json", R"({"type": "AudioUtils", "_stateGroup": {"MissionMusicState": "Music"}})");
  ResourceFolder::load<AudioUtils>("Sounds")->Initialize();
  // This second object has no state groups, yet the state below still goes out under "Music", so
  // initializing it must not wipe the groups of the first.
  Asset::create<AudioUtils>("Other").Initialize();
  Calls();
  AudioController::ApplyAudioSettings(false, true);
  AudioController::SetState({.StateName = "Calm"});
  // An empty switch value is dropped: the expected calls contain "Mud" alone.
  AudioController::SetSwitch("Ground", "", &camera);
  AudioController::SetSwitch("Ground", "Mud", &camera);
  EXPECT_EQ(Calls(),
            "setParameter RTPC_VolumeControl_MusicBus 0; setParameter RTPC_VolumeControl_SFXBus 1; "
            "setState Music Calm; setSwitch Ground Mud on Camera");
}

TEST_F(GameAudioTest, ATriggerPostsItsOwnEventUnlessAnotherIsNamed) {
  write("resources/Bell.json", R"({"components": [{"type": "TriggerSFX", "_soundEvent": "Ring"}]})");
  const auto load = AssetSystem::load<SceneObject>({.file = "resources/Bell.json"});
  // The prefab's load needs frames to finish before result() can be read.
  frames(2);
  const SceneObject& bell = instantiate(*load.result());
  Calls();
  bell.find<TriggerSFX>()->TriggerSoundEvent();
  bell.find<TriggerSFX>()->TriggerSoundEvent("Crack");
  EXPECT_EQ(Calls(), "postEvent Ring on Bell(Clone); postEvent Crack on Bell(Clone)");
}

}  // namespace
}  // namespace Tessarin
