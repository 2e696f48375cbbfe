/*
 * Holds the client IDs for the Google sign-in in an asset, whose private inheritance leaves other
 * code only the getter.
 */
#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::GoogleSignIn {

struct SettingsFields {
  Text _serverClientId;
  Text _iosClientId;  // Used on iPhones.
};
class Settings : public Asset, SettingsFields {
 public:
  const Text& GetServerClientId() const { return _serverClientId; }
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::GoogleSignIn
