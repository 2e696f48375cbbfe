/*
 * Counts the loaded banks and open packages and leaves the actual loading to SoundApiProxy.
 * Initialize has to come first, since InitializeAudioPackages does nothing while there is no
 * provider. The first load of a bank opens the package that the provider names for it, then loads
 * the bank itself. In the editor the package steps are skipped and banks are loaded directly.
 */
#include "framework/Sound/AudioController.h"

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "framework/Sound/SoundApiProxy.h"

namespace Aldoran::Sound {

namespace {

const std::string initSoundBank = "Init";
const std::string packageEnding = ".pck";

bool IsInEditor() { return Device::facts().inEditor; }  // which has all banks at hand, without packages

}  // namespace

void AudioController::Initialize(Ref<IAudioPackagesProvider> audioPackagesProvider) {
  _audioPackagesProvider = std::move(audioPackagesProvider);
}

Task<> AudioController::InitializeAudioPackages() {
  if (!_audioPackagesProvider || _isInitialized) co_return;
  if (!IsInEditor()) {
    const std::string path = GetAudioPackagesPath();
    Files::createFolder(path);
    SoundApiProxy::AddBasePath(path);
    // The files have to be in the folder before the Init package is opened below.
    co_await _audioPackagesProvider->WriteAudioPackagesAsync(path);
  }
  // The counts here are emptied together with the middleware's banks and packages, so that both
  // agree before the Init bank is loaded.
  UnloadAllSoundBanks();
  SoundApiProxy::ClearBanks();
  SoundApiProxy::UnloadAllFilePackages();
  if (!IsInEditor()) SoundApiProxy::LoadFilePackage(initSoundBank + packageEnding);
  SoundApiProxy::LoadInitBank();
  _isInitialized = true;
}

std::string AudioController::GetAudioPackagesPath() {
  return Files::inside(Device::facts().persistentFolder + "/Audio", SoundApiProxy::GetPlatformName());
}

std::optional<std::string> AudioController::TryGetPackageName(const std::string& soundBankName) const {
  if (!_audioPackagesProvider) return std::nullopt;
  return _audioPackagesProvider->TryGetPackageNameForSoundBank(soundBankName);
}

void AudioController::LoadSoundBank(const std::string& soundBankName) {
  const auto bank = _soundBanksRefCount.find(soundBankName);
  if (bank != _soundBanksRefCount.end()) {
    // Only the bank is counted again; its package was already counted by the first load.
    ++bank->second;
    return;
  }
  if (const auto package = TryGetPackageName(soundBankName)) LoadPackage(*package);
  SoundApiProxy::LoadBank(soundBankName);
  _soundBanksRefCount[soundBankName] = 1;
}

void AudioController::UnloadSoundBank(const std::string& soundBankName) {
  const auto bank = _soundBanksRefCount.find(soundBankName);
  // After two loads the count is 2. Two unloads bring it to 0, and the third gets past this check.
  if (bank != _soundBanksRefCount.end() && bank->second > 0) {
    --bank->second;
    return;
  }
  if (const auto package = TryGetPackageName(soundBankName)) UnloadPackage(*package);
  SoundApiProxy::UnloadBank(soundBankName);
  _soundBanksRefCount.erase(soundBankName);
}

void AudioController::LoadPackage(const std::string& packageName) {
  if (IsInEditor()) return;
  const auto loaded = _loadedPackages.find(packageName);
  if (loaded != _loadedPackages.end()) {
    ++loaded->second.refCount;
    return;
  }
  const Audio::Package package = SoundApiProxy::LoadFilePackage(packageName + packageEnding);
  // A package that failed to open isn't recorded, so the next LoadPackage for it tries again.
  if (package.result == Audio::Success) _loadedPackages[packageName] = {.id = package.id};
}

void AudioController::UnloadPackage(const std::string& packageName) {
  const auto loaded = _loadedPackages.find(packageName);
  if (IsInEditor() || loaded == _loadedPackages.end()) return;
  if (loaded->second.refCount > 0) {
    --loaded->second.refCount;
    return;
  }
  SoundApiProxy::UnloadFilePackage(loaded->second.id);
  _loadedPackages.erase(loaded);
}

void AudioController::UnloadAllSoundBanks() {
  // The map is emptied before the loop, which runs over the old contents.
  for (const auto& [name, refCount] : std::exchange(_soundBanksRefCount, {})) SoundApiProxy::UnloadBank(name);
  UnloadAllPackages();
}

void AudioController::UnloadAllPackages() {
  for (const auto& [name, package] : std::exchange(_loadedPackages, {}))
    SoundApiProxy::UnloadFilePackage(package.id);
}

void AudioController::Dispose() {
  // Only the first call gets past this line.
  if (std::exchange(_isDisposed, true)) return;
  // Sounds are stopped before the banks they play from are unloaded.
  SoundApiProxy::StopAll();
  UnloadAllSoundBanks();
}

}  // namespace Aldoran::Sound
