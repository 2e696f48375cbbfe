/*
 * Looks up the advert network's Android key for a backend; the first entry with the same id wins.
 */
#include "State/Store/AdMediationSettings.h"

template struct reflect::Class<Tessarin::AdMediationSettings, engine::Asset,
                               Tessarin::AdMediationSettingsFields>;

namespace Tessarin {

std::string AdMediationSettings::GetAppKey(std::string_view envId) const {
  for (const EnvSetting& config : _configs)
    if (config.EnvId == envId) return config.AndroidAppKey;
  return {};
}

}  // namespace Tessarin
