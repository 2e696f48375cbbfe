#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::GoogleSignIn {

struct SettingsFields {
  Text _serverClientId;
  Text _iosClientId;
};
class Settings : public Asset, SettingsFields {
 public:
  const Text& GetServerClientId() const { return _serverClientId; }
  const Text& GetIOSClientId() const { return _iosClientId; }
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::GoogleSignIn
