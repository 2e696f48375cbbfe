/*
 * Looks up by a backend's id whether the game uses push messages there.
 */
#include "State/Session/PushNotificationsSettings.h"

template struct reflect::Class<Tessarin::PushNotificationsSettings, engine::Asset,
                               Tessarin::PushNotificationsSettingsFields>;

namespace Tessarin {

bool PushNotificationsSettings::UsesPushNotification(std::string_view envId) const {
  // The ids must match exactly. Of two entries with the same id, the first one counts.
  const auto config =
      std::ranges::find(_configs, envId, [](const EnvSetting& each) { return each.EnvId.view(); });
  return config != _configs.end() && config->UsePushNotification;
}

}  // namespace Tessarin
