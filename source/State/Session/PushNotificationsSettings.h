/*
 * Callers ask the interface about a backend's id, and the asset behind it answers from its list of
 * entries. The provider ties the two together under the asset's name.
 */
#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Tessarin {

class IPushNotificationsSettings {
 public:
  virtual ~IPushNotificationsSettings() = default;
  // Returns false for an unknown backend.
  virtual bool UsesPushNotification(std::string_view envId) const = 0;
};

// The fields have a struct of their own because the reflection in the .cpp names it as a template
// argument.
struct PushNotificationsSettingsFields {
  struct EnvSetting {
    Text EnvId;
    // An entry that leaves this unset keeps push messages off.
    bool UsePushNotification = false;
  };
  List<EnvSetting> _configs;
};

// The backends with which the game receives push messages.
class PushNotificationsSettings final : public Asset,
                                        public IPushNotificationsSettings,
                                        PushNotificationsSettingsFields {
 public:
  bool UsesPushNotification(std::string_view envId) const override;
};

class PushNotificationsSettingsProvider final
    : public Aldoran::ScriptableRuntimeSettingsProvider<IPushNotificationsSettings,
                                                        PushNotificationsSettings> {
 public:
  PushNotificationsSettingsProvider()
      : ScriptableRuntimeSettingsProvider(std::string("PushNotificationsSettings")) {}
};

}  // namespace Tessarin
