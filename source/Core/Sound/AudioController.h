#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Utilities/Tasks/RunOnce.h"
#include "framework/Sound/AudioController.h"

namespace Tessarin {

struct PriorityAudioState;

// The game's sound. The static functions may be called from anywhere, at any time; with a blank name they do
// nothing. The names stand in AudioUtils.
//
// The banks come as assets, in two parts: what the game starts with, and what it downloads later. Each part has to
// be initialised before its banks can be heard.
class AudioController final : public Service,
                              public Aldoran::Sound::IAudioPackagesProvider,
                              public IDisposable {
 public:
  AudioController(std::shared_ptr<AssetLoaderController> assetLoaderController, Ref<SceneObject> uiCamera,
                  Ref<SceneObject> audioListener);

  // Who comes while one of them runs waits for the same end. After a failure it may be called again, after a
  // success it does nothing.
  Task<> InitializeAudioPackagesAsync();
  Task<> InitializeRemoteAudioPackagesAsync();
  bool IsInitialized() const { return CompletedSuccessfully(_initialization); }  // the first part

  // Counted, see Aldoran::Sound::AudioController.
  void LoadSoundBank(const std::string& soundBankName) { _controller->LoadSoundBank(soundBankName); }
  void UnloadSoundBank(const std::string& soundBankName) { _controller->UnloadSoundBank(soundBankName); }

  // From where the player hears: mostly the camera that he looks through.
  void SetAudioListenerParent(SceneObject& parent);
  void SetAudioListenerLocalPosition(Vec3 localPosition);
  void SetAudioListenerOnUICamera();

  void PostEventOnUICamera(const std::string& eventName) const;  // What belongs to no object.

  void Dispose() override;  // stops all sounds

  static void PostEvent(const std::string& eventName, const Ref<SceneObject>& gameObject);
  static void SetParameterValue(const std::string& paramName, float value);
  static void SetSwitch(const std::string& switchGroupName, const std::string& switchStateName,
                        const Ref<SceneObject>& gameObject);
  static void SetState(const std::string& stateGroup, const std::string& state);
  static void SetState(const PriorityAudioState& state);  // of the music in a mission
  static void SetMusicEnabled(bool value);
  static void SetSFXEnabled(bool value);
  static void ApplyAudioSettings(bool isMusicEnabled, bool isSfxEnabled);

  std::optional<std::string> TryGetPackageNameForSoundBank(const std::string& soundBankName) override {
    return soundBankName;
  }
  Task<> WriteAudioPackagesAsync(std::string path) override;  // of the first part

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
