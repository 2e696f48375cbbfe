#pragma once
#include "engine/frame/Static.h"
#include "engine/reflection/Text.h"

namespace Aldoran::Vantor::Core {
class VantorCore;
}

namespace Tessarin {

// The versions of the downloads that this build has to use. They come from a table in the backend's
// configuration, which every session requests first. A version is absent until then, and when the table has
// none.
class Versions {
 public:
  // When the request fails, an error is logged, and the versions of the last session stay.
  static Task<> UpdateVersionsAsync(Ref<Aldoran::Vantor::Core::VantorCore> vantorCore);

  static const Text& GetBundleVersion() { return *sBundleVersion; }
  static const Text& GetContentVersion() { return *sContentVersion; }
  static const Text& GetLocalizationVersion() { return *sLocalizationVersion; }
  static const Text& GetSpritesVersion() { return *sSpritesVersion; }
  static void SetBundleVersion(Text version) { *sBundleVersion = std::move(version); }
  static void SetContentVersion(Text version) { *sContentVersion = std::move(version); }
  static void SetLocalizationVersion(Text version) { *sLocalizationVersion = std::move(version); }
  static void SetSpritesVersion(Text version) { *sSpritesVersion = std::move(version); }

  // The names in the table, such as "VER_CONTENT_IOS_LIVE_1.4.2_10402". Without a build version, the first
  // two names are those of the entry for all builds.
  struct Client {
    std::string platform, environment, appVersion, buildVersion;
  };
  static std::string GetContentVersionKey(const Client& client);
  static std::string GetBundleVersionKey(const Client& client);
  static std::string GetLocalizationVersionKey(const Client& client);
  static std::string GetCacheSpritesVersionKey(const Client& client);

 private:
  static inline Static<Text> sBundleVersion, sContentVersion, sLocalizationVersion, sSpritesVersion;
};

}  // namespace Tessarin
