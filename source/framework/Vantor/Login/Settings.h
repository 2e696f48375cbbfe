#pragma once
#include "engine/device/DeviceFacts.h"
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::Vantor::Login {

enum class KeyValueStoreType {
  AndroidBackup,
  IOSKeychain,  // Not available here: logins last as long as the game runs.
  PlatformPreferences,
  Manual,  // The application passes a store to VantorLogin.
};

// Where and how a platform stores logins. A platform without a configuration uses these defaults.
struct PlatformConfiguration {
  RuntimePlatform platform = RuntimePlatform::Editor;
  bool keepHistory = true;
  bool useEncryption = true;
  KeyValueStoreType storeType = KeyValueStoreType::PlatformPreferences;
};

struct SettingsFields {
  List<PlatformConfiguration> _platformConfigurations;
};
class Settings : public Asset, SettingsFields {
 public:
  PlatformConfiguration GetPlatformConfiguration() const;  // The configuration for this device's platform.
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::Vantor::Login
