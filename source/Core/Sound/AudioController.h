#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Utilities/Tasks/RunOnce.h"
#include "framework/Sound/AudioController.h"

namespace Tessarin {

struct PriorityAudioState;

// The game's sound. The static functions may be called from everywhere, at any time. With a blank name they
// do nothing. AudioUtils has the names.
//
// The sound banks are assets in two parts: those with which the game starts, and those that it downloads
// later. Each part has to be initialised before its banks can be heard.
class AudioController final : public Service,
                              public Aldoran::Sound::IAudioPackagesProvider,
                              public IDisposable {
 public:
  AudioController(std::shared_ptr<AssetLoaderController> assetLoaderController, Ref<SceneObject> uiCamera,
                  Ref<SceneObject> audioListener);

  // A call during an initialisation waits for its end. After a failure it may be called again; after a
  // success it does nothing.
  Task<> InitializeAudioPackagesAsync();
  Task<> InitializeRemoteAudioPackagesAsync();
  // Whether the first part is initialised.
  bool IsInitialized() const { return CompletedSuccessfully(_initialization); }

  // Loads are counted; see Aldoran::Sound::AudioController.
  void LoadSoundBank(const std::string& soundBankName) { _controller->LoadSoundBank(soundBankName); }
  void UnloadSoundBank(const std::string& soundBankName) { _controller->UnloadSoundBank(soundBankName); }

  // Sets the object from which the player hears, usually the camera.
  void SetAudioListenerParent(SceneObject& parent);
  void SetAudioListenerLocalPosition(Vec3 localPosition);
  void SetAudioListenerOnUICamera();

  void Dispose() override;  // Stops all sounds.

  static void PostEvent(const std::string& eventName, const Ref<SceneObject>& gameObject);
  static void SetParameterValue(const std::string& paramName, float value);
  static void SetSwitch(const std::string& switchGroupName, const std::string& switchStateName,
                        const Ref<SceneObject>& gameObject);
  static void SetState(const std::string& stateGroup, const std::string& state);
  static void SetState(const PriorityAudioState& state);  // Sets the state of the music in a mission.
  static void SetMusicEnabled(bool value);
  static void SetSFXEnabled(bool value);
  static void ApplyAudioSettings(bool isMusicEnabled, bool isSfxEnabled);

  std::optional<std::string> TryGetPackageNameForSoundBank(const std::string& soundBankName) override {
    return soundBankName;
  }
  Task<> WriteAudioPackagesAsync(std::string path) override;  // Writes the packages of the first part.

 private:
  Task<> Initialize();
  Task<> InitializeRemote();
  Task<> WriteAudioPackagesAsync(std::string path, std::string label);

  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _assetLoaderContext;
  std::shared_ptr<Aldoran::Sound::AudioController> _controller =
      std::make_shared<Aldoran::Sound::AudioController>();
  Ref<SceneObject> _uiCamera;
  Ref<SceneObject> _audioListener;
  std::optional<Task<>> _initialization, _remoteInitialization;  // The latest call of each.
};

}  // namespace Tessarin
