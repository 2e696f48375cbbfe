#pragma once
#include "framework/IDisposable.h"
#include "framework/Sound/IAudioPackagesProvider.h"

namespace Aldoran::Sound {

// Which sound banks are in memory, and which packages are open for them.
//
// Beware of the count: the first load counts 1, and a bank goes with the unload that finds 0. So it takes one
// unload more than there were loads; the missions rely on it.
class AudioController final : public Service, public IDisposable {
 public:
  void Initialize(Ref<IAudioPackagesProvider> audioPackagesProvider);

  // Has the packages written and starts afresh: whatever was loaded before has to be loaded again. Does nothing
  // a second time, unless the first failed.
  Task<> InitializeAudioPackages();
  bool IsInitialized() const { return _isInitialized; }
  static std::string GetAudioPackagesPath();

  void LoadSoundBank(const std::string& soundBankName);
  void UnloadSoundBank(const std::string& soundBankName);
  void UnloadAllSoundBanks();  // However often each was loaded. Also closes all packages.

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
