/*
 * Prepares the sound banks in two parts and passes the game's sound calls on to the engine. Each
 * part is started through RunOnce, which keeps its task in a member. The remote part, and the
 * framework's controller through the public overload, use WriteAudioPackagesAsync to copy package
 * assets into files. Both share one loading context, which is created on first use and given back
 * in Dispose.
 */
#include "Core/Sound/AudioController.h"

#include "Core/Sound/AudioUtils.h"
#include "Utilities/Constants/StoredValues.h"
#include "engine/assets/TextAsset.h"
#include "engine/audio/Audio.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"

namespace Tessarin {

AudioController::AudioController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                                 Ref<SceneObject> uiCamera, Ref<SceneObject> audioListener)
    : _assetLoaderController(std::move(assetLoaderController)),
      _uiCamera(std::move(uiCamera)),
      _audioListener(std::move(audioListener)) {
  using namespace Constants::PlayerPrefStrings;
  // A setting that was never stored counts as on.
  ApplyAudioSettings(Device::preferences().getInt(MusicEnabled, 1) != 0,
                     Device::preferences().getInt(SFXEnabled, 1) != 0);
  // Hands over this object as the provider of the packages, so the controller must not use it
  // after its destruction.
  _controller->Initialize(this);
  LoadSoundBank("SB_Initial");
}

Task<> AudioController::InitializeAudioPackagesAsync() {
  return RunOnce(_initialization, [this] { return Initialize(); });
}
Task<> AudioController::Initialize() {
  co_await _controller->InitializeAudioPackages();  // forgets the banks that were loaded before
  // Loaded in the constructor already, but that load is lost with the others and has to be
  // repeated.
  LoadSoundBank("SB_Initial");
  LoadSoundBank("SB_Global_FTUE");
}

Task<> AudioController::InitializeRemoteAudioPackagesAsync() {
  return RunOnce(_remoteInitialization, [this] { return InitializeRemote(); });
}
Task<> AudioController::InitializeRemote() {
  // In the editor no files are written; only the bank is loaded.
  if (!Device::facts().inEditor)
    co_await WriteAudioPackagesAsync(_controller->GetAudioPackagesPath(), "remote");
  LoadSoundBank("SB_Global");
}

Task<> AudioController::WriteAudioPackagesAsync(std::string path) {
  return WriteAudioPackagesAsync(std::move(path), "local");
}

Task<> AudioController::WriteAudioPackagesAsync(std::string path, std::string label) {
  if (!_assetLoaderContext) _assetLoaderContext = _assetLoaderController->CreateContext();
  // Intersection selects the assets that carry both labels, so that the packages of the other part
  // are left out.
  const auto load =
      _assetLoaderContext->Load<TextAsset>({"Audio", std::move(label)}, true, MergeMode::Intersection);
  // Releases the packages on every way out, also when loading or writing throws. The context is
  // checked because Dispose may have given it back during the wait.
  const OnExit release([&] {
    if (_assetLoaderContext) _assetLoaderContext->TryRelease(load);
  });
  const auto packages = co_await load->GetTask();
  for (const Ref<TextAsset>& package : packages) {
    // The name becomes part of the path, so one that isn't a plain file name is logged and
    // skipped. The other packages are still written.
    if (Files::isBareName(package->name()))
      Files::write(path + '/' + package->name(), package->bytes());
    else
      logError("an audio package has a name that is no file name: " + package->name());
  }
}

void AudioController::SetAudioListenerParent(SceneObject& parent) {
  _audioListener->setParent(&parent, Keep::Local);  // It looks where its camera does.
  // The old local offset would otherwise remain under the new parent. A caller who wants an offset
  // has to set it after the parent.
  SetAudioListenerLocalPosition({});
}
void AudioController::SetAudioListenerLocalPosition(Vec3 localPosition) {
  _audioListener->transform().setLocalPosition(localPosition);
}
void AudioController::SetAudioListenerOnUICamera() { SetAudioListenerParent(*_uiCamera); }

void AudioController::Dispose() {
  _controller->Dispose();
  // Empties the member before the release, so a second call has no context to release, and a load
  // still under way sees that it is gone.
  if (const auto context = std::exchange(_assetLoaderContext, nullptr))
    _assetLoaderController->ReleaseContext(context);
}

void AudioController::PostEvent(const std::string& eventName, const Ref<SceneObject>& gameObject) {
  Audio::postEvent(eventName, gameObject);
}
void AudioController::SetParameterValue(const std::string& paramName, float value) {
  Audio::setParameter(paramName, value);
}
void AudioController::SetSwitch(const std::string& switchGroupName, const std::string& switchStateName,
                                const Ref<SceneObject>& gameObject) {
  Audio::setSwitch(switchGroupName, switchStateName, gameObject);
}
void AudioController::SetState(const std::string& stateGroup, const std::string& state) {
  Audio::setState(stateGroup, state);
}
void AudioController::SetState(const PriorityAudioState& state) {
  SetState(AudioUtils::GetStateGroup().MissionMusicState, state.StateName);
}

// Changes only what is heard. The stored setting that the constructor reads is not written here.
void AudioController::SetMusicEnabled(bool value) {
  SetParameterValue("RTPC_VolumeControl_MusicBus", value ? 1 : 0);
}
void AudioController::SetSFXEnabled(bool value) {
  SetParameterValue("RTPC_VolumeControl_SFXBus", value ? 1 : 0);
}
void AudioController::ApplyAudioSettings(bool isMusicEnabled, bool isSfxEnabled) {
  SetMusicEnabled(isMusicEnabled);
  SetSFXEnabled(isSfxEnabled);
}

}  // namespace Tessarin
