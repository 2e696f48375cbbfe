#pragma once
#include "engine/audio/Audio.h"

namespace Aldoran::Sound {

// The functions of the sound middleware that the framework uses. The game links them (SoundApiLinker.h);
// until then a call does nothing and returns a default value.
class SoundApiProxy {
 public:
  static inline Event<const std::string&> AddBasePath;
  static inline Event<> ClearBanks;
  static inline Event<std::string()> GetPlatformName;
  static inline Event<const std::string&> LoadBank;
  static inline Event<Audio::Package(const std::string&)> LoadFilePackage;
  static inline Event<> LoadInitBank;
  static inline Event<const std::string&, const Ref<SceneObject>&> PostEvent;
  static inline Event<> StopAll;
  static inline Event<> UnloadAllFilePackages;
  static inline Event<const std::string&> UnloadBank;
  static inline Event<std::uint32_t> UnloadFilePackage;
};

}  // namespace Aldoran::Sound
