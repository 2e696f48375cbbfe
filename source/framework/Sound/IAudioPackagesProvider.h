#pragma once

namespace Aldoran::Sound {

// Knows the packages that contain the sound banks.
class IAudioPackagesProvider {
 public:
  virtual ~IAudioPackagesProvider() = default;
  // Returns the name without its ending, or nullopt for a bank that is in no package.
  virtual std::optional<std::string> TryGetPackageNameForSoundBank(const std::string& soundBankName) = 0;
  virtual Task<> WriteAudioPackagesAsync(std::string path) = 0;  // Writes them into this folder.
};

}  // namespace Aldoran::Sound
