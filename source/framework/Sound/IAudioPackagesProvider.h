#pragma once

namespace Aldoran::Sound {

// Knows the file packages in which the sound banks come.
class IAudioPackagesProvider {
 public:
  virtual ~IAudioPackagesProvider() = default;
  // Without its ending; none for a bank that lies in no package.
  virtual std::optional<std::string> TryGetPackageNameForSoundBank(const std::string& soundBankName) = 0;
  virtual Task<> WriteAudioPackagesAsync(std::string path) = 0;  // Into this folder.
};

}  // namespace Aldoran::Sound
