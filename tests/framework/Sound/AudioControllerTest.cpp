/*
 * Checks the order of audio calls that the controller makes for packages and sound banks. A fake
 * package provider writes empty package files, the controller loads from them, and each test
 * compares the text log in Audio::calls with an expected sequence. Reading the log through Calls
 * also empties it, so every expectation covers just the steps since the last reading or clearing.
 */
#include "framework/Sound/AudioController.h"

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/text/Unicode.h"
#include "framework/Sound/SoundApiLinker.h"
#include "framework/Sound/SoundApiProxy.h"
#include "support/LoopTest.h"

namespace Aldoran::Sound {
namespace {

class Packages : public Service, public IAudioPackagesProvider {
 public:
  std::optional<std::string> TryGetPackageNameForSoundBank(const std::string& soundBankName) override {
    return soundBankName + "Package";
  }
  Task<> WriteAudioPackagesAsync(std::string path) override {
    // The wait for a frame makes writing truly asynchronous, so callers must run frames before the
    // packages are there.
    co_await nextFrame();
    if (isDiskFull) throw IoError("the disk is full");
    for (const char* name : {"Init", "FightPackage", "MapPackage"})
      Files::write(path + '/' + name + ".pck", "");
  }
  bool isDiskFull = false;
};

class AudioControllerTest : public LoopTest {
 protected:
  AudioControllerTest() {
    SoundApiLinker::LinkSoundAPI();
    controller->Initialize(packages.get());
  }
  void InitializePackages() {
    const Task<> task = controller->InitializeAudioPackages();
    // The frames let the writing and the steps after it finish. Then result() rethrows a failure,
    // which is how the IoError reaches the test.
    frames(2);
    task.result();
    Audio::calls.clear();
  }
  static std::string Calls() { return join(std::exchange(Audio::calls, {}), "; "); }

  std::shared_ptr<Packages> packages = std::make_shared<Packages>();
  std::shared_ptr<AudioController> controller = std::make_shared<AudioController>();
};

TEST_F(AudioControllerTest, StartsAfreshWithItsPackages) {
  controller->LoadSoundBank("Fight");
  EXPECT_EQ(Calls(), "loadFilePackage FightPackage.pck; loadBank Fight");
  const Task<> task = controller->InitializeAudioPackages();
  frames(2);
  EXPECT_TRUE(controller->IsInitialized());
  // The bank loaded too early is dropped along with its package before Init is loaded, so
  // initialization starts from an empty state.
  EXPECT_EQ(Calls(), "addBasePath " + Device::facts().persistentFolder +
                         "/Audio/Linux; unloadBank Fight; clearBanks; unloadAllFilePackages; "
                         "loadFilePackage Init.pck; loadInitBank");
  // A repeated call after success makes no audio calls at all.
  forget(controller->InitializeAudioPackages());
  EXPECT_EQ(Calls(), "");
}

TEST_F(AudioControllerTest, CanInitializeAgainAfterAFailure) {
  packages->isDiskFull = true;
  EXPECT_THROW(InitializePackages(), IoError);
  EXPECT_FALSE(controller->IsInitialized());
  packages->isDiskFull = false;
  InitializePackages();
  EXPECT_TRUE(controller->IsInitialized());
}

TEST_F(AudioControllerTest, BanksGoWithOneUnloadMoreThanLoads) {
  InitializePackages();
  controller->LoadSoundBank("Fight");
  controller->LoadSoundBank("Fight");
  EXPECT_EQ(Calls(), "loadFilePackage FightPackage.pck; loadBank Fight");
  controller->UnloadSoundBank("Fight");
  controller->UnloadSoundBank("Fight");
  EXPECT_EQ(Calls(), "");
  // Two loads and two unloads leave the bank in place, and the third unload releases it. The
  // package follows with the fourth.
  controller->UnloadSoundBank("Fight");
  EXPECT_EQ(Calls(), "unloadBank Fight");
  controller->UnloadSoundBank("Fight");
  EXPECT_EQ(Calls(), "unloadFilePackage 2; unloadBank Fight") << "packages count like banks";
}

TEST_F(AudioControllerTest, OpensNoPackageOutsideItsFolder) {
  InitializePackages();
  // The file exists at the place the name leads to, so the error must come from the name and not
  // from a missing file.
  Files::write(AudioController::GetAudioPackagesPath() + "/../FightPackage.pck", "");
  EXPECT_THROW(controller->LoadSoundBank("../Fight"), ArgumentError);
}

TEST_F(AudioControllerTest, DisposesOnce) {
  InitializePackages();
  controller->LoadSoundBank("Map");
  // No package was written for this bank, yet it is loaded and later unloaded. That is why the
  // disposal unloads two banks but one package.
  controller->LoadSoundBank("Nowhere");
  Audio::calls.clear();
  controller->Dispose();
  controller->Dispose();
  EXPECT_EQ(Calls(), "stopAll; unloadBank Map; unloadBank Nowhere; unloadFilePackage 2");
}

TEST_F(AudioControllerTest, NeedsNoPackagesInTheEditor) {
  Device::facts().inEditor = true;
  const Task<> task = controller->InitializeAudioPackages();
  // No frames have run since the start, so in the editor the initialization gets through its calls
  // without waiting.
  controller->LoadSoundBank("Fight");
  EXPECT_EQ(Calls(), "clearBanks; unloadAllFilePackages; loadInitBank; loadBank Fight");
}

}  // namespace
}  // namespace Aldoran::Sound
