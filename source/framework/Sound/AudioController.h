#pragma once
#include "framework/IDisposable.h"
#include "framework/Sound/IAudioPackagesProvider.h"

namespace Aldoran::Sound {

// Loads and unloads sound banks, and opens the packages in which they are.
//
// A bank is counted in an unusual way: the first load counts 1, and a bank is unloaded only by the unload
// that finds 0. So it takes one unload more than there were loads. The missions rely on that.
class AudioController final : public Service, public IDisposable {
 public:
  void Initialize(Ref<IAudioPackagesProvider> audioPackagesProvider);

  // Has the packages written and starts from nothing: banks that were loaded before have to be loaded again.
  // A second call does nothing, unless the first one has failed.
  Task<> InitializeAudioPackages();
  bool IsInitialized() const { return _isInitialized; }
  static std::string GetAudioPackagesPath();

  void LoadSoundBank(const std::string& soundBankName);
  void UnloadSoundBank(const std::string& soundBankName);
  void UnloadAllSoundBanks();  // Unloads each bank, however often it was loaded, and closes all packages.

  void Dispose() override;  // Also stops all sounds.
  bool IsDisposed() const { return _isDisposed; }

 private:
  struct Package {
    std::uint32_t id = 0;
    int refCount = 1;
  };
  std::optional<std::string> TryGetPackageName(const std::string& soundBankName) const;
  void LoadPackage(const std::string& packageName);
  void UnloadPackage(const std::string& packageName);
  void UnloadAllPackages();

  Ref<IAudioPackagesProvider> _audioPackagesProvider;
  std::map<std::string, Package> _loadedPackages;
  std::map<std::string, int> _soundBanksRefCount;
  bool _isInitialized = false;
  bool _isDisposed = false;
};

}  // namespace Aldoran::Sound
