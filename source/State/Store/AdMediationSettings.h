#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Tessarin {

class IAdMediationSettings {
 public:
  virtual ~IAdMediationSettings() = default;
  // Returns the advert network's key for the game with this backend. Empty for an unknown backend.
  virtual std::string GetAppKey(std::string_view envId) const = 0;
};

struct AdMediationSettingsFields {
  struct EnvSetting {
    Text EnvId;
    Text IosAppKey;
    Text AndroidAppKey;
  };
  List<EnvSetting> _configs;
};

class AdMediationSettings final : public Asset, public IAdMediationSettings, AdMediationSettingsFields {
 public:
  std::string GetAppKey(std::string_view envId) const override;
};

class AdMediationSettingsProvider final
    : public Aldoran::ScriptableRuntimeSettingsProvider<IAdMediationSettings, AdMediationSettings> {
 public:
  AdMediationSettingsProvider() : ScriptableRuntimeSettingsProvider(std::string("AdMediationSettings")) {}
};

}  // namespace Tessarin
