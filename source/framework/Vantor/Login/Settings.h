#pragma once
#include "engine/device/DeviceFacts.h"
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::Vantor::Login {

enum class KeyValueStoreType {
  AndroidBackup,
  IOSKeychain,  // We have none: logins last as long as the game runs.
  PlatformPreferences,
  Manual,  // The application gives one to VantorLogin.
};

// Where and how logins are stored on a platform. A platform that isn't configured has these defaults.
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
